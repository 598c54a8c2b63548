import { TestBed } from '@angular/core/testing';
import { NEVER, type Observable, of } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { ListType } from '#core/constants/list-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { Modals } from '#core/modals/modals';
import type { SelectionItem } from '#core/models/selection-item';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { ListSearchComponent } from './list-search.component';

const [a, b, c] = ['Alder Court', 'Fenwick Rise', 'Cressida Road'].map((text, index) => ({
  value: index + 1,
  text,
})) as [SelectionItem, SelectionItem, SelectionItem];
const ticked = (entry: SelectionItem) => ({ ...entry, checked: true });

describe('ListSearchComponent', () => {
  const close = vi.fn(() => Promise.resolve(true));
  const showError = vi.fn(() => Promise.resolve());
  const setnotificationsetting = vi.fn((): Observable<Partial<ServiceResponse>> => NEVER);

  beforeEach(() => {
    vi.clearAllMocks();
    const loading = { during: (task: Promise<unknown>) => task };
    TestBed.configureTestingModule({
      providers: [
        { provide: Modals, useValue: { close } },
        { provide: TranslationService, useValue: { translate: (key: string) => `<${key}>` } },
        { provide: AuthService, useValue: { setnotificationsetting } },
        { provide: LoadingService, useValue: loading },
        { provide: NotificationService, useValue: { showError } },
      ],
    });
  });

  async function open(inputs: Record<string, unknown>) {
    const fixture = TestBed.createComponent(ListSearchComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    return { list: fixture.componentInstance, page, settled: () => fixture.whenStable() };
  }

  const several = { data: [ticked(a), ticked(b), c], type: ListType.MULTI, category: 7 };

  it.each<[string, (list: ListSearchComponent) => void, SelectionItem[] | undefined, string?]>([
    ['closed at once', () => undefined, undefined],
    ['one unticked', (list) => list.onChecked(b), [ticked(a)], 'some'],
    ['the last one ticked', (list) => list.onChecked(c), [], 'all'],
    ['all unticked', (list) => [a, b].forEach((entry) => list.onChecked(entry)), [], 'none'],
    ['all ticked', (list) => list.onSelectAll(), [], 'all'],
  ])('returns several choices: %s', async (_, use, selectedData, role) => {
    const { list } = await open(several);
    use(list);
    list.dismiss();
    const data = selectedData && { type: ListType.MULTI, selectedData, category: 7 };
    expect(close.mock.calls).toEqual([data ? [{ data }, role] : [{}]]);
  });

  it('clears the rest when the box for all is tapped after one was taken out', async () => {
    const { list, settled } = await open(several);
    list.onSelectAll();
    await settled();
    list.onChecked(a);
    await settled();
    list.onSelectAll();
    list.dismiss();
    expect(close).toHaveBeenCalledWith(expect.anything(), 'none');
  });

  it('closes with a single choice, once, and not with one that is disabled', async () => {
    const { list } = await open({ data: [{ ...a, disable: true }, b, c] });
    list.onRadioChecked({ ...a, disable: true });
    expect(close).not.toHaveBeenCalled();
    list.onRadioChecked(b);
    list.onRadioChecked(c);
    const data = { type: ListType.SINGLE, selectedData: [ticked(b)], category: undefined };
    expect(close.mock.calls).toEqual([[{ data }, undefined]]);
  });

  it.each([
    [{ title: 'Unit' }, '<txt_Select> Unit'],
    [{ title: 'Unit', apiData: true }, 'Unit'],
    [{}, '<lbl_SelectProject>'],
  ])('is called by %o', async (inputs, expected) => {
    const { page } = await open(inputs);
    expect(page.querySelector('ion-title')?.textContent).toBe(expected);
  });

  it.each([
    [5, {}, false],
    [6, {}, true],
    [6, { forceHideSearchbar: true }, false],
  ])('offers a search in a list of %i with %o: %s', async (length, inputs, expected) => {
    const { page } = await open({ data: Array.from({ length }, () => a), ...inputs });
    expect(!!page.querySelector('ion-searchbar')).toBe(expected);
  });

  it('opens only the folding block that contains the choice', async () => {
    const blocks = [1, 2, 3].flatMap((value) => [
      { value, text: `Block ${value}`, collapsible: value > 1, expand: true },
      { value: `1${value}`, text: `Plan ${value}`, parentId: `${value}`, checked: value === 3 },
    ]);
    const { page } = await open({ data: blocks, type: ListType.SINGLE_GROUP });
    const states = [...page.querySelectorAll('section')].map((block) => block.className);
    expect(states).toEqual(['', 'expander expander--collapsed', 'expander expander--expanded']);
  });

  describe('with notice settings', () => {
    const apiData = { DisableAlerts: true, DisableAnnouncements: false, Property: [] };
    const sent = { ...apiData, Property: [b.value, c.value] };

    it('saves every unticked project, also those that a search hides', async () => {
      setnotificationsetting.mockReturnValue(of({ Code: '0' }));
      const { list, page, settled } = await open({ ...several, apiData });
      list.onChecked(b);
      list.filterItem('alder');
      const save = page.querySelector<HTMLElement>('ion-footer button');
      save?.click();
      save?.click();
      await settled();
      expect(setnotificationsetting).toHaveBeenCalledExactlyOnceWith(sent);
      const data = { type: ListType.MULTI, selectedData: sent, category: 7 };
      expect(close.mock.calls).toEqual([[{ data }, undefined]]);
    });

    it('has nothing to save without projects', async () => {
      const { page } = await open({ ...several, data: [], apiData });
      expect(page.querySelector('ion-footer')).toBeNull();
    });

    it('stays open when the service refuses', async () => {
      setnotificationsetting.mockReturnValue(of({ Code: '1', Message: 'Not now' }));
      const { list } = await open({ ...several, apiData });
      await list.submit(apiData);
      expect(showError).toHaveBeenCalledWith('Not now');
      expect(close).not.toHaveBeenCalled();
    });
  });
});
