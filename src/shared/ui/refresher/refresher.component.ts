import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';

/** Reloads a page when its content is pulled down. It must be the first element of the content. */
@Component({
  selector: 'app-nv-refresher',
  imports: [IonRefresher, IonRefresherContent],
  template: `
    <ion-refresher
      slot="fixed"
      [pullFactor]="0.5"
      [pullMin]="100"
      [pullMax]="200"
      (ionRefresh)="doRefresh($event)"
    >
      <ion-refresher-content refreshingSpinner="circles" />
    </ion-refresher>
  `,
  styles: `
    :host {
      inset: 0 0 auto;
    }
  `,
  host: { slot: 'fixed' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvRefresherComponent {
  /** The page completes the event's target, which ends the pull. */
  readonly refresh = output<RefresherCustomEvent>();

  doRefresh(event: RefresherCustomEvent): void {
    this.refresh.emit(event);
  }
}
