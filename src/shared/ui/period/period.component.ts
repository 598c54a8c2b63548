import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { TimeRange } from '#core/models/locale-settings';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';

/** Shows the period that figures are counted for, and offers the others in an action sheet. */
@Component({
  selector: 'app-nv-period',
  template: `
    @if (chosen(); as period) {
      <button type="button" aria-haspopup="dialog" [class.box]="desktop()" (click)="onClickSort()">
        {{ period.Text }}
        <i class="owicon-arrow-down nv-icon-small" aria-hidden="true"></i>
      </button>
    }
  `,
  styleUrl: './period.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvPeriodComponent {
  readonly data = input<readonly TimeRange[]>([]);
  /** Without one, nothing is shown. */
  readonly selectedItem = input<TimeRange>();
  /** On wide screens it is an outlined box. */
  readonly desktop = input(false, { transform: booleanAttribute });
  /** Emits also when the period was the chosen one already. */
  readonly selectionChanged = output<TimeRange>();

  private readonly overlays = inject(Overlays);
  private readonly translation = inject(TranslationService);

  protected readonly chosen = linkedSignal(() => this.selectedItem());

  /** Opens the action sheet. */
  protected readonly onClickSort = oneAtATime(async () => {
    const sheets = await this.overlays.actionSheets();
    const sheet = await sheets.create({
      header: this.translation.translate('txt_SelectOtherDates'),
      cssClass: 'nv-action-sheet',
      buttons: this.createButtons(),
    });
    await sheet.present();
  });

  private createButtons() {
    return this.data().map((period) => {
      const isChosen = period.Value === this.chosen()?.Value;
      return {
        text: period.Text,
        cssClass: isChosen ? 'select-filled-radio' : 'select-empty-radio',
        htmlAttributes: { 'aria-current': String(isChosen) },
        handler: () => this.onChange(period),
      };
    });
  }

  private onChange(period: TimeRange): void {
    this.chosen.set(period);
    this.selectionChanged.emit(period);
  }
}
