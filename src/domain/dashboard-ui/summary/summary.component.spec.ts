import { TestBed } from '@angular/core/testing';
import { NvSummaryComponent } from './summary.component';

it('links every figure but a 0 to its sources, however it is written', () => {
  const fixture = TestBed.createComponent(NvSummaryComponent);
  fixture.componentRef.setInput('isManager', true);
  const data = [24, '1,204', '0'].map((Value) => ({ Value, Section: 1 }));
  fixture.componentRef.setInput('data', data);
  fixture.detectChanges();
  const opened: unknown[] = [];
  fixture.componentInstance.viewSourceClicked.subscribe(({ Value }) => opened.push(Value));
  for (const link of (fixture.nativeElement as HTMLElement).querySelectorAll('button'))
    link.click();
  expect(opened).toEqual([24, '1,204']);
});
