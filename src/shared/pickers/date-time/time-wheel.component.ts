import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** A wheel of hours and quarters of an hour. */
@Component({
  selector: 'app-time-wheel',
  imports: [IonButton, IonButtons, IonDatetime, TranslatePipe],
  template: `
    <ion-datetime
      #wheel
      presentation="time"
      hourCycle="h12"
      minuteValues="0,15,30,45"
      [preferWheel]="true"
      [value]="time()"
      (ionChange)="picked()($any($event.detail.value))"
    >
      <ion-buttons slot="buttons">
        <ion-button (click)="wheel.cancel(true)">{{ 'lbl_Cancel' | translate }}</ion-button>
        <ion-button (click)="wheel.confirm(true)">{{ 'lbl_Ok' | translate }}</ion-button>
      </ion-buttons>
    </ion-datetime>
  `,
  styles: `
    ion-buttons ion-button {
      min-width: 64px;
      min-height: var(--nv-tap);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeWheelComponent {
  /** The preset moment, such as "2021-03-05T10:30:00". */
  readonly time = input<string | null>(null);
  /** Takes the chosen moment in the same form. */
  readonly picked = input.required<(time: string) => void>();
}
