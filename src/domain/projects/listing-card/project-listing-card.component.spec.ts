import { TestBed } from '@angular/core/testing';
import { NvProjectListingCardComponent } from './project-listing-card.component';

it('means the project at a tap on its promotion, but not on a link there', () => {
  const fixture = TestBed.createComponent(NvProjectListingCardComponent);
  const PromotionalHtml = '<b>Open daily</b> <a href="#offer">The offer</a>';
  fixture.componentRef.setInput('data', { Id: 1, PromotionalHtml });
  fixture.componentRef.setInput('mkFeatured', true);
  fixture.detectChanges();
  const tapped: string[] = [];
  fixture.componentInstance.componentClicked.subscribe((part) => tapped.push(part));
  const card = fixture.nativeElement as HTMLElement;
  card.querySelector('a')?.click();
  expect(tapped).toEqual([]);
  card.querySelector('b')?.click();
  expect(tapped).toEqual(['feature']);
});
