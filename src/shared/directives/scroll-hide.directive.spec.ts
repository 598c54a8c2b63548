import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Viewport } from '#core/platform/viewport';
import { ScrollHideDirective } from './scroll-hide.directive';

@Component({
  imports: [ScrollHideDirective],
  template: `
    <header #header></header>
    <main
      scrollHide
      [scrollHeader]="header"
      (onHideHeader)="told.push('hidden')"
      (onShowHeader)="told.push('shown')"
    ></main>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class ScrollingComponent {
  readonly told: string[] = [];
}

describe('ScrollHideDirective', () => {
  function open(isDesktop: boolean) {
    TestBed.configureTestingModule({
      providers: [{ provide: Viewport, useValue: { isDesktop: signal(isDesktop) } }],
    });
    const fixture = TestBed.createComponent(ScrollingComponent);
    fixture.detectChanges();
    const directive = fixture.debugElement.children[1]!.injector.get(ScrollHideDirective);
    const header = (fixture.nativeElement as HTMLElement).querySelector('header')!;
    const isHidden = () => header.classList.contains('hideHeader');
    return { directive, isHidden, told: fixture.componentInstance.told };
  }

  it('follows the finger on a phone', () => {
    const { directive, isHidden, told } = open(false);
    directive.onGestureScroll({ startY: 10, currentY: 60 });
    expect(isHidden()).toBe(false);
    directive.onGestureScroll({ startY: 10, currentY: 61 });
    directive.onGestureScroll({ startY: 10, currentY: 200 });
    expect(isHidden()).toBe(true);
    directive.onGestureScroll({ startY: 200, currentY: 0 });
    expect(isHidden()).toBe(false);
    expect(told).toEqual(['hidden']);
    directive.onGestureScroll({ startY: 200, currentY: 100 });
    expect(told).toEqual(['hidden', 'shown']);
  });

  it('judges every 50 pixels on a wide screen', () => {
    const { directive, isHidden, told } = open(true);
    const seen = [100, 149, 150, 190, 120, 100].map((position) => {
      directive.scroll(position);
      return isHidden();
    });
    expect(seen).toEqual([false, false, true, true, true, false]);
    expect(told).toEqual(['hidden', 'shown']);
  });
});
