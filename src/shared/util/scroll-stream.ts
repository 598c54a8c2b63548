import type { ScrollDetail } from '@ionic/angular';
import type { IonContent } from '@ionic/angular/ion-content';
import { fromEvent, map, type Observable, throttleTime } from 'rxjs';
import { elementOf } from './ionic-element';

/** How a page's content scrolls, told at most once in so many milliseconds, the last position always. */
export function scrollsOf(content: IonContent, pause = 0): Observable<ScrollDetail> {
  content.scrollEvents = true;
  return fromEvent<CustomEvent<ScrollDetail>>(elementOf(content), 'ionScroll').pipe(
    map((event) => event.detail),
    throttleTime(pause, undefined, { leading: true, trailing: true }),
  );
}
