import type { ScrollDetail } from '@ionic/angular';
import type { IonContent } from '@ionic/angular/ion-content';
import { fromEvent, map, type Observable, throttleTime } from 'rxjs';
import { elementOf } from './ionic-element';
import { ScrollMovement } from './scroll-movement';

/** Emits a page's scroll events at most once per interval, but always the last position. */
export function scrollsOf(content: IonContent, pause = 0): Observable<ScrollDetail> {
  content.scrollEvents = true;
  let area: HTMLElement | undefined;
  void content.getScrollElement().then((element) => (area = element));
  const movement = new ScrollMovement(() =>
    area ? area.scrollHeight - area.clientHeight : Infinity,
  );
  return fromEvent<CustomEvent<ScrollDetail>>(elementOf(content), 'ionScroll').pipe(
    map(({ detail }) => movement.follow(detail)),
    throttleTime(pause, undefined, { leading: true, trailing: true }),
  );
}
