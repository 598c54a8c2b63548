import { inject, Injectable } from '@angular/core';
import { GlobalService } from '../../../core/state/global.service';
import { SharedWish, whileShown } from './while-shown';

@Injectable({ providedIn: 'root' })
class FullScreen extends SharedWish {
  constructor() {
    const globals = inject(GlobalService);
    super((on) => globals.showFullscreen(on));
  }
}

/** For a page's creation: the page has the window to itself, without the app's bars and menu. */
export function fullScreen(): void {
  whileShown(inject(FullScreen).make);
}
