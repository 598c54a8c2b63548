import { inject, Injectable } from '@angular/core';
import { GlobalService } from '#core/state/global.service';
import { SharedSwitch, whileShown, whileShownIf } from './while-shown';

@Injectable({ providedIn: 'root' })
class FullScreen extends SharedSwitch {
  constructor() {
    const globals = inject(GlobalService);
    super((on) => globals.showFullscreen(on));
  }
}

/** Hides the app's bars and menu while the calling page is on screen. Call it in an injection context. */
export function fullScreen(): void {
  whileShown(inject(FullScreen).hold);
}

/** The same, but only while a condition holds. Call it in an injection context. */
export function fullScreenWhile(condition: () => boolean): void {
  whileShownIf(condition, inject(FullScreen).hold);
}
