import { keepClearOfButtons } from './toast-place';

const boxAt = (top: number, left: number) =>
  ({ top, bottom: top + 48, left, right: left + 300, height: 48 }) as DOMRect;

it('lifts a toast above a button that appears under it, not for one beside it or one that scrolls on', () => {
  vi.useFakeTimers();
  const toast = document.createElement('ion-toast');
  const wrapper = document.createElement('div');
  wrapper.getBoundingClientRect = () =>
    boxAt(innerHeight - (parseFloat(toast.style.bottom) || 20) - 48, 0);
  Object.defineProperty(toast, 'shadowRoot', { value: { querySelector: () => wrapper } });
  toast.onDidDismiss = () => new Promise(() => undefined);
  keepClearOfButtons(toast);
  const button = document.body.appendChild(document.createElement('ion-button'));
  const placeWithButtonAt = (bottom: number, left: number) => {
    button.getBoundingClientRect = () => boxAt(innerHeight - bottom - 48, left);
    vi.advanceTimersByTime(100);
    return toast.style.bottom;
  };
  expect(placeWithButtonAt(10, 310)).toBe('');
  expect(placeWithButtonAt(10, 0)).toBe('58px');
  expect(placeWithButtonAt(70, 0)).toBe('58px');
  vi.useRealTimers();
});
