import { TestBed } from '@angular/core/testing';
import { ScrollTopComponent } from './scroll-top.component';

describe('ScrollTopComponent', () => {
  it('shows only while one scrolls up far down a list', async () => {
    const fixture = TestBed.createComponent(ScrollTopComponent);
    const shown = async (scrollTop: number, deltaY: number) => {
      fixture.componentInstance.showButton({ scrollTop, deltaY });
      await fixture.whenStable();
      return !!(fixture.nativeElement as HTMLElement).querySelector('button');
    };
    expect(await shown(150, -5)).toBe(false);
    expect(await shown(400, 5)).toBe(false);
    expect(await shown(400, -5)).toBe(true);
    expect(await shown(390, 0)).toBe(true);
    expect(await shown(380, 5)).toBe(false);
    expect(await shown(300, -5)).toBe(true);
    expect(await shown(200, -5)).toBe(false);
  });
});
