import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Covers its parent widget while the data loads, and offers a reload when that failed. */
@Component({
  selector: 'app-nv-widget-loading',
  imports: [IonButton, IonSpinner, TranslatePipe],
  template: `
    @if (loading()) {
      <span class="badge"><ion-spinner name="crescent" aria-hidden="true" /></span>
    }
    @if (error()) {
      <p>{{ 'txt_UnableRespServer' | translate }}</p>
      <ion-button fill="outline" size="small" (click)="onClickReload()">
        <i slot="start" class="owicon-change" aria-hidden="true"></i>
        {{ 'btn_Reload' | translate }}
      </ion-button>
    }
  `,
  styleUrl: './widget-loading.component.scss',
  host: {
    role: 'status',
    '[attr.aria-busy]': 'loading()',
    '[class.nv-busy]': 'loading() || error()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvWidgetLoadingComponent {
  readonly loading = input(false);
  readonly error = input(false);
  readonly reload = output();

  onClickReload(): void {
    this.reload.emit();
  }
}
