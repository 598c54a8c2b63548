import { TestBed } from '@angular/core/testing';
import type { SelectionItem } from '#core/models/selection-item';
import { PickListService } from '../list-search/pick-list.service';
import { NvDropdownComponent } from './dropdown.component';

function people(count: number): SelectionItem[] {
  return Array.from({ length: count }, (_, index) => ({ value: index, text: `Agent ${index}` }));
}

describe('NvDropdownComponent', () => {
  const pickOne = vi.fn();

  beforeEach(() => {
    pickOne.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: PickListService, useValue: { pickOne } }],
    });
  });

  async function show(inputs: Record<string, unknown>) {
    const fixture = TestBed.createComponent(NvDropdownComponent);
    const set = async (values: Record<string, unknown>) => {
      for (const [name, value] of Object.entries(values))
        fixture.componentRef.setInput(name, value);
      await fixture.whenStable();
    };
    await set(inputs);
    const page = fixture.nativeElement as HTMLElement;
    const field = () => page.querySelector<HTMLInputElement>('ion-input, ion-select');
    const told: unknown[] = [];
    fixture.componentInstance.changed.subscribe(({ value }) => told.push(value));
    return {
      dropdown: fixture.componentInstance,
      set,
      field,
      told,
      settled: fixture.whenStable.bind(fixture),
    };
  }

  it.each([
    [0, undefined],
    [20, 'ion-select'],
    [21, 'ion-input'],
  ])('shows %i entries in %s', async (count, expected) => {
    const { field } = await show({ items: people(count) });
    expect(field()?.localName).toBe(expected);
  });

  it('follows the form, and keeps its choice when the form has none of its own', async () => {
    const { dropdown, field, settled, told } = await show({ items: people(21), selectedValue: 3 });
    const shown = [];
    for (const value of ['5', 0, '', null, 99]) {
      dropdown.writeValue(value);
      await settled();
      shown.push(field()?.value);
    }
    expect(shown).toEqual(Array(5).fill('Agent 5'));
    expect(told).toEqual([]);
  });

  it('shows a value whose entry comes later', async () => {
    const { dropdown, field, set } = await show({});
    dropdown.writeValue(4);
    await set({ items: people(21) });
    expect(field()?.value).toBe('Agent 4');
  });

  it('reports what was chosen in the modal, and nothing when it was closed or the field is disabled', async () => {
    const { field, set, told, settled } = await show({ items: people(21) });
    for (const chosen of [undefined, { value: 7 }]) {
      pickOne.mockResolvedValueOnce(chosen);
      field()?.click();
      await settled();
    }
    expect(told).toEqual([7]);
    expect(field()?.value).toBe('Agent 7');

    await set({ disabled: true });
    field()?.click();
    expect(pickOne).toHaveBeenCalledTimes(2);
  });
});
