import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { PickListService } from '../list-search/pick-list.service';
import { NvHeaderDropdownComponent } from './header-dropdown.component';

const towers = ['A', 'B', 'C'].map((name, value) => ({ value, text: `Tower ${name}` }));

interface Sheet {
  buttons: { handler: () => void; cssClass: string }[];
}

describe('NvHeaderDropdownComponent', () => {
  const pickOne = vi.fn();
  const create = vi.fn<(sheet: Sheet) => Promise<object>>(() =>
    Promise.resolve({ present: () => undefined }),
  );

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: PickListService, useValue: { pickOne } },
        { provide: ActionSheetController, useValue: { create } },
      ],
    });
  });

  async function show(inputs: Record<string, unknown>) {
    const fixture = TestBed.createComponent(NvHeaderDropdownComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const told: unknown[] = [];
    fixture.componentInstance.changed.subscribe(({ value }) => told.push(value));
    const button = (fixture.nativeElement as HTMLElement).querySelector('button');
    const tap = async () => {
      button?.click();
      await fixture.whenStable();
    };
    return {
      told,
      tap,
      text: () => button?.textContent?.trim(),
      settled: () => fixture.whenStable(),
    };
  }

  it.each([
    [towers, 'Tower A'],
    [towers.map((tower) => ({ ...tower, checked: tower.value > 0 })), 'Tower B'],
    [[], undefined],
  ])('shows the choice, else the first entry', async (data, expected) => {
    expect((await show({ data })).text()).toBe(expected);
  });

  it('does not open for one entry', async () => {
    await (await show({ data: towers.slice(0, 1) })).tap();
    expect(pickOne).not.toHaveBeenCalled();
  });

  it('reports every choice of the modal, also the one it had', async () => {
    const { told, tap, text } = await show({ data: towers });
    for (const chosen of [towers[0], towers[2], undefined]) {
      pickOne.mockResolvedValueOnce(chosen);
      await tap();
    }
    expect(told).toEqual([0, 2]);
    expect(text()).toBe('Tower C');
    const marks = (pickOne.mock.calls[2]![0] as { checked: boolean }[]).map((item) => item.checked);
    expect(marks).toEqual([false, false, true]);
  });

  it('reports only a new choice of the sheet', async () => {
    const { told, tap, text, settled } = await show({ data: towers, type: 'actionsheet' });
    await tap();
    const { buttons } = create.mock.calls[0]![0];
    expect(buttons.map((button) => button.cssClass)).toEqual([
      'select-filled-radio',
      'select-empty-radio',
      'select-empty-radio',
    ]);
    buttons[0]?.handler();
    buttons[1]?.handler();
    await settled();
    expect([told, text()]).toEqual([[1], 'Tower B']);
  });
});
