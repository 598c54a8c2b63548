import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { inTrail } from '../../shared/services/page/trail';
import { NvBackButtonComponent } from '../../shared/ui/back-button/back-button.component';
import { NvZeroStateComponent } from '../../shared/ui/zero-state/zero-state.component';

/** Stands where a page isn't built yet. */
@Component({
  selector: 'app-placeholder',
  imports: [
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NvBackButtonComponent,
    NvZeroStateComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-nv-back-button slot="start" />
        <ion-title>{{ path }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-nv-zero-state [data]="{ titleIcon: 'owicon-clock', title: 'Not built yet' }" />
    </ion-content>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderPage {
  protected readonly path = inject(ActivatedRoute).snapshot.routeConfig?.path ?? '';

  constructor() {
    inTrail(this.path);
  }
}
