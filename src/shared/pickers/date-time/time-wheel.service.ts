import { inject, Injectable } from '@angular/core';
import { formatDateAs, readDayAndTime } from '#core/functions/dates';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';
import { atTime } from './typed-time';

/** Shows Ionic's time wheel. */
@Injectable({ providedIn: 'root' })
export class TimeWheel {
  private readonly overlays = inject(Overlays);
  private readonly translation = inject(TranslationService);

  /** Calls `take` with the chosen time on the given day; without a start the wheel has no preset time. */
  async open(start: Date | null, take: (moment: Date) => void): Promise<void> {
    // The wheel is Ionic's largest control, and few screens ask for a time.
    const [{ TimeWheelComponent }, popovers] = await Promise.all([
      import('./time-wheel.component'),
      this.overlays.popovers(),
    ]);
    const popover = await popovers.create({
      component: TimeWheelComponent,
      componentProps: {
        time: start && formatDateAs(quarterOf(start), "yyyy-MM-dd'T'HH:mm:ss"),
        picked: (time: string) => {
          const moment = readDayAndTime(time);
          if (moment) take(moment);
        },
      },
      htmlAttributes: { role: 'dialog', 'aria-label': this.translation.translate('lbl_Time') },
    });
    await popover.present();
  }
}

/** The quarter of an hour in which a time lies. The wheel has no others, and would return minutes that it can't show. */
function quarterOf(time: Date): Date {
  const minutes = time.getMinutes();
  return atTime(time, { hours: time.getHours(), minutes: minutes - (minutes % 15) });
}
