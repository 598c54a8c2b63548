import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { addBreadcrumb } from '../../shared/page/breadcrumbs';
import { PAGE_FRAME } from '../../shared/page/page-frame';
import { NvZeroStateComponent } from '../../shared/ui/zero-state/zero-state.component';

/** Stands where a page isn't built yet. */
@Component({
  selector: 'app-placeholder',
  imports: [PAGE_FRAME, NvZeroStateComponent],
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
  /** What the opener of a modal hands over. */
  readonly data = input<unknown>();

  protected readonly path = inject(ActivatedRoute).snapshot.routeConfig?.path ?? '';

  constructor() {
    addBreadcrumb(this.path);
  }
}
