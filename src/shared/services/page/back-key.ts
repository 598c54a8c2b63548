import { inject } from '@angular/core';
import { BackKey } from '../../../core/platform/back-key';
import { whileShown } from './while-shown';

/** For a page's creation: takes over the back key of Android phones while the page is on screen. */
export function onBackKey(handler: () => void, priority?: number): void {
  const key = inject(BackKey);
  whileShown(() => key.handle(handler, priority));
}
