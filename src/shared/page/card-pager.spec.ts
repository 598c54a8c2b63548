import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { indexList } from '#core/functions/lists';
import { Viewport } from '#core/platform/viewport';
import { CardPager } from './card-pager';

it.each([
  ['a phone', false, 3000, [10, 20, 25]],
  ['a wide screen', true, 2000, [20, 25, 25]],
])(
  'draws the next page of 25 cards on %s when the last one is passed',
  (_, isDesktop, step, shown) => {
    TestBed.configureTestingModule({
      providers: [{ provide: Viewport, useValue: { isDesktop: () => isDesktop } }],
    });
    const list = signal(indexList(25));
    const pager = TestBed.runInInjectionContext(() => new CardPager(list));
    const after = [step - 1, step, 2 * step].map((scrollTop) => {
      pager.scrolledTo(scrollTop);
      return pager.shown().length;
    });
    expect(after).toEqual(shown);
    list.set(indexList(30));
    expect(pager.shown()).toHaveLength(shown[0]!);
  },
);
