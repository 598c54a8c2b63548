import { TestBed } from '@angular/core/testing';
import type { ProgressRow } from '#domain/dashboard/figures/progress-row';
import { NvTeamProgressComponent } from './team-progress.component';

async function show(data: ProgressRow[]) {
  const fixture = TestBed.createComponent(NvTeamProgressComponent);
  fixture.componentRef.setInput('data', data);
  fixture.componentRef.setInput('expandable', true);
  await fixture.whenStable();
  return { fixture, element: fixture.nativeElement as HTMLElement };
}

it.each<[Partial<ProgressRow>, string]>([
  [{ Rank: 1, showBest: true }, '#1 Ann : 5 txt_Best'],
  [{ Rank: 1, showBest: true, Value: '0' as never }, '#1 Ann : 5'],
  [{ Rank: 0, Tags: ['lead', 'you'] }, 'Ann (Lead) : 5'],
  [{ Name: '', Tags: ['other'] }, '5'],
])('words a row with %j', async (row, text) => {
  const { element } = await show([{ Name: 'Ann', DisplayText: '5', Value: 1, ...row }]);
  expect(element.textContent.replace(/\s+/g, ' ').trim()).toBe(text);
});

it('opens the details of a tapped row, and closes them for new data', async () => {
  const rows = [{ Value: 1, details: [{ Name: 'Price', Value: 3 }] }];
  const { fixture, element } = await show(rows);
  const isOpen = async () => {
    await fixture.whenStable();
    return element.querySelector('button')?.getAttribute('aria-expanded');
  };
  element.querySelector('button')?.click();
  expect(await isOpen()).toBe('true');
  fixture.componentRef.setInput('data', [...rows]);
  expect(await isOpen()).toBe('false');
});
