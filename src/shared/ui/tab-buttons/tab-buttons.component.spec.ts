import { TestBed } from '@angular/core/testing';
import { NvTabButtonsComponent, type TabButton } from './tab-buttons.component';

describe('NvTabButtonsComponent', () => {
  const projects = { key: 1, value: 'Projects' };
  const market = { key: 2, value: 'Marketplace' };

  it.each<[string, TabButton[], number[]]>([
    ['the chosen tab stays silent', [{ ...projects, selected: true }, market], [2, 1]],
    ['without a chosen tab the first tap counts', [projects, market], [1, 2, 1]],
    ['a single tab stays silent', [projects], []],
  ])('%s', async (_, data, expected) => {
    const fixture = TestBed.createComponent(NvTabButtonsComponent);
    fixture.componentRef.setInput('data', data);
    await fixture.whenStable();
    const told: unknown[] = [];
    fixture.componentInstance.tabChanged.subscribe((tab) => told.push(tab.key));

    const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
    for (const place of [0, 0, 1, 1, 0]) buttons[place]?.click();
    expect(told).toEqual(expected);
  });
});
