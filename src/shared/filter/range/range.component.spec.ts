import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import type { FilterValue } from '#core/models/filter';
import { NvRangeComponent } from './range.component';

const size: FilterValue = { Min: 0, Max: 900, SelectedMin: 200, SelectedMax: 500, Suffix: 'sqm' };

async function show(data: FilterValue) {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const fixture = TestBed.createComponent(NvRangeComponent);
  fixture.componentRef.setInput('data', data);
  const changes: (number | undefined)[][] = [];
  fixture.componentInstance.dataChange.subscribe((range) => {
    changes.push([range.SelectedMin, range.SelectedMax]);
  });
  await fixture.whenStable();
  const boxes = [
    ...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLInputElement>('label input'),
  ];
  const send = async (place: number, event: 'focus' | 'blur') => {
    boxes[place]!.dispatchEvent(new Event(event));
    await fixture.whenStable();
  };
  const type = async (place: number, text: string) => {
    await send(place, 'focus');
    boxes[place]!.value = text;
    await send(place, 'blur');
  };
  const drag = async (lower: number, upper: number) => {
    fixture.componentInstance.onChange({ lower, upper });
    await fixture.whenStable();
  };
  return { changes, boxes, send, type, drag, texts: () => boxes.map((box) => box.value) };
}

it.each<[string, FilterValue, string[]]>([
  ['chosen bounds', size, ['200 sqm', '500 sqm']],
  ['limits, where nothing is chosen', { Min: 5, Max: 9, SelectedMin: 0 }, ['5', '9']],
  [
    'money',
    { Min: 0, Max: 2500, Prefix: true, CurrencySymbol: 'RM', CurrencyCode: 'MYR' },
    ['RM0', 'RM2,500'],
  ],
])('shows %s', async (_, data, expected) => {
  expect((await show(data)).texts()).toEqual(expected);
});

it.each<[string, number, string, number[] | undefined]>([
  ['the other bound', 0, '500', [500, 500]],
  ['the limit, with a mark for thousands', 1, '1,300', [200, 1300]],
  ['more than the limit', 1, '1350', undefined],
  ['more than the upper bound', 0, '501', undefined],
  ['nothing', 0, '', undefined],
])('typed: %s', async (_, place, text, expected) => {
  // Without a unit the box shows the same text before and while it is typed in.
  const range = await show({ ...size, Max: 1300, Suffix: undefined });
  await range.type(place, text);
  expect(range.changes).toEqual(expected ? [expected] : []);
  expect(range.texts()).toEqual((expected ?? [200, 500]).map(String));
});

it('keeps the typed text while a knob moves, and the limit at the end of the line', async () => {
  const range = await show({ ...size, Max: 900.4 });
  await range.send(0, 'focus');
  range.boxes[0]!.value = '25';
  await range.drag(300, 900);
  expect(range.changes).toEqual([[300, 900.4]]);
  expect(range.texts()[0]).toBe('25');
});
