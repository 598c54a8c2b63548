import { TestBed } from '@angular/core/testing';
import { NvLeadPipelineComponent } from './lead-pipeline.component';

it('counts the stages whose 0 the service leaves out', () => {
  const fixture = TestBed.createComponent(NvLeadPipelineComponent);
  const PipelineInfo = [{ Stage: 'New', Count: 5 }, { Stage: 'Offer' }];
  fixture.componentRef.setInput('data', { PipelineInfo, IdleLeads: 1 });
  fixture.detectChanges();
  const figures = (fixture.nativeElement as HTMLElement).querySelectorAll('button b');
  expect([...figures].map(({ textContent }) => textContent)).toEqual(['5', '0', '0', '1']);
});
