import { keepClearOfButtons } from './toast-place';

const at = <E extends Element>(element: E, top: number, left: number): E =>
  Object.assign(element, {
    getBoundingClientRect: () => ({ top, bottom: top + 48, left, right: left + 300, height: 48 }),
  });

it('lifts a toast above a button that appears under it, not for one beside it', () => {
  vi.useFakeTimers();
  const wrapper = at(document.createElement('div'), 700, 0);
  const toast = document.createElement('ion-toast');
  Object.defineProperty(toast, 'shadowRoot', { value: { querySelector: () => wrapper } });
  toast.onDidDismiss = () => new Promise(() => undefined);
  keepClearOfButtons(toast);
  const places = [310, 0].map((left) => {
    document.body.append(at(document.createElement('ion-button'), 720, left));
    vi.advanceTimersByTime(100);
    return toast.style.bottom;
  });
  vi.useRealTimers();
  expect(places).toEqual(['', `${innerHeight - 720}px`]);
});
