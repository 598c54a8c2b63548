import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { NvSegmentComponent } from './segment.component';

it('marks the choice whose value the service sent as a text', async () => {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const fixture = TestBed.createComponent(NvSegmentComponent);
  const data = [1, 2].map((value) => ({ name: `${value}`, value }));
  fixture.componentRef.setInput('data', { label: '', data });
  fixture.componentRef.setInput('defaultValue', '2');
  await fixture.whenStable();
  expect(fixture.nativeElement.querySelector('ion-segment').value).toBe(2);
});
