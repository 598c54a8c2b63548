import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The line above the results of a search page: "Showing 3 units", with a spinner during a search. */
@Component({
  selector: 'app-result-count',
  imports: [IonSpinner, TranslatePipe],
  template: `
    <p class="nv-small nv-quiet" role="status">
      @if (count() || !isSearching()) {
        {{ 'txt_Showing' | translate }} {{ count() }} {{ noun() }}
      }
    </p>
    @if (isSearching()) {
      <ion-spinner name="crescent" aria-hidden="true" />
    }
  `,
  styles: `
    :host {
      min-height: 48px;
    }

    ion-spinner {
      width: 20px;
      height: 20px;
    }
  `,
  host: { class: 'nv-row' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResultCountComponent {
  readonly count = input.required<number>();
  /** What is counted, translated. */
  readonly noun = input.required<string>();
  readonly isSearching = input(false);
}
