import { TestBed } from '@angular/core/testing';
import { TranslationService } from '#core/translation/translation.service';
import { type MultiselectEntry, MultiselectWithCheckboxComponent } from './multiselect.component';

const discounts = [
  { name: 'Early buyer', selected: true, id: 'E' },
  { name: 'Staff', id: 'S' },
  { name: 'Loyalty', selected: true, id: 'L' },
];

describe('MultiselectWithCheckboxComponent', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: TranslationService, useValue: { translate: (key: string) => key } }],
    });
  });

  async function show(inputs: Record<string, unknown>) {
    const fixture = TestBed.createComponent(MultiselectWithCheckboxComponent);
    const told: MultiselectEntry[][] = [];
    fixture.componentInstance.checkBoxClick.subscribe((list) => told.push(list));
    const set = async (values: Record<string, unknown>) => {
      for (const [name, value] of Object.entries(values))
        fixture.componentRef.setInput(name, value);
      await fixture.whenStable();
    };
    await set(inputs);
    const page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    const tap = async (selector: string, place = 0) => {
      page.querySelectorAll<HTMLElement>(selector)[place]?.click();
      await fixture.whenStable();
    };
    const texts = (selector: string) =>
      [...page.querySelectorAll(selector)].map((element) => element.textContent?.trim());
    return { told, set, tap, texts };
  }

  it('reports what is selected at the start, with the fields of the caller', async () => {
    const { told, texts } = await show({ data: discounts });
    expect(texts('.tag')).toEqual(['Early buyer', 'Loyalty']);
    expect(told).toEqual([
      [
        { name: 'Early buyer', selected: true, id: 'E', objectIndex: 0 },
        { name: 'Staff', selected: false, id: 'S', objectIndex: 1 },
        { name: 'Loyalty', selected: true, id: 'L', objectIndex: 2 },
      ],
    ]);
  });

  it('keeps the tags in the order of choosing, also when the caller hands the report back', async () => {
    const { told, set, tap, texts } = await show({ data: discounts });
    await tap('.opener');
    await tap('.nv-pick', 0);
    await tap('.nv-pick', 1);
    await tap('.nv-pick', 0);
    await set({ data: told.at(-1) });
    expect(texts('.tag')).toEqual(['Loyalty', 'Staff', 'Early buyer']);
    expect(told).toHaveLength(4);

    await tap('.tag button');
    expect(told.at(-1)?.map((entry) => entry.selected)).toEqual([true, true, false]);
    expect(texts('.nv-pick')).toHaveLength(3);
    document.body.click();
    await tap('.none');
    expect(texts('.nv-pick')).toEqual([]);
  });

  it('treats a new list as just chosen while set to', async () => {
    const { told, set, texts } = await show({ data: discounts });
    await set({ data: [{ name: 'Launch', selected: true }, ...discounts], clearSelection: true });
    expect(texts('.tag')).toEqual(['Launch', 'Early buyer', 'Loyalty']);
    expect(told).toHaveLength(2);
    await set({ data: told.at(-1) });
    expect(told).toHaveLength(2);
  });

  it('can only be read while disabled', async () => {
    const { tap, texts } = await show({ data: discounts, disabled: true });
    await tap('.opener');
    expect([texts('.nv-pick'), texts('.tag button'), texts('i')]).toEqual([[], [], []]);
  });
});
