import { inject, Injectable } from '@angular/core';
import { GlobalService } from '../../core/state/global.service';
import { SharedSwitch, whileShown } from './while-shown';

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
