import { ChangeDetectionStrategy, Component, ElementRef, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CommunicationService } from '#core/events/communication.service';
import type { Id } from '#core/models/id';
import { followLeads } from './follow-leads';

@Component({ selector: 'app-leads', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class LeadsPage {
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly reloads: (readonly Id[])[] = [];
  readonly reloadsOfA: (readonly Id[])[] = [];

  constructor() {
    followLeads((leadIds) => this.reloads.push(leadIds));
    followLeads((leadIds) => this.reloadsOfA.push(leadIds), 'a');
  }
}

it('reloads each change by others at once, or all together when the page is back', () => {
  const { element, reloads, reloadsOfA } = TestBed.createComponent(LeadsPage).componentInstance;
  const events = TestBed.inject(CommunicationService);
  element.dispatchEvent(new Event('ionViewWillEnter'));
  events.setLeadsChanged(['a']);
  events.setLeadsChanged(['b'], element);
  expect(reloads.splice(0)).toEqual([['a']]);

  const comeBackAfter = (...changes: Id[][]) => {
    element.dispatchEvent(new Event('ionViewWillLeave'));
    changes.forEach((leadIds) => events.setLeadsChanged(leadIds));
    expect(reloads.splice(0)).toEqual([]);
    element.dispatchEvent(new Event('ionViewWillEnter'));
    return reloads.splice(0);
  };
  expect(comeBackAfter(['a'], ['b'], ['a'])).toEqual([['a', 'b']]);
  expect(comeBackAfter(['a', 'b'])).toEqual([[]]);
  expect(comeBackAfter(['a'], [], ['b'])).toEqual([[]]);
  expect(comeBackAfter([])).toEqual([[]]);
  expect(comeBackAfter()).toEqual([]);
  expect(reloadsOfA).toEqual([['a'], ['a'], [], ['a']]);
});
