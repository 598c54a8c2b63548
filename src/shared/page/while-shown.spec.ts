import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GlobalService } from '#core/state/global.service';
import { fullScreen } from './full-screen';

@Component({ selector: 'app-wide', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class WidePage {
  constructor() {
    fullScreen();
  }
}

it('leaves full screen with the last page that wants it', () => {
  const globals = TestBed.inject(GlobalService);
  const [first, next] = [1, 2].map(() => TestBed.createComponent(WidePage));
  const tell = (page: typeof first, event: string) =>
    (page!.nativeElement as HTMLElement).dispatchEvent(new Event(event));

  tell(first, 'ionViewWillEnter');
  // Ionic announces the next page before it takes leave of the last one.
  tell(next, 'ionViewWillEnter');
  tell(first, 'ionViewWillLeave');
  expect(globals.fullScreenWithoutMenu).toBe(true);

  tell(next, 'ionViewWillLeave');
  expect(globals.fullScreenWithoutMenu).toBe(false);
  tell(first, 'ionViewWillEnter');
  first!.destroy();
  expect(globals.fullScreenWithoutMenu).toBe(false);
});
