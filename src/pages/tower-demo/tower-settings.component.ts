import {
  ChangeDetectionStrategy,
  Component,
  input,
  signal,
  type WritableSignal,
} from '@angular/core';
import { DefaultCulture, readAmount } from '#core/functions/amounts';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { faultOf, type SettingName, type TowerDemoSettings } from './tower-demo-settings';

const FIELDS: readonly { name: SettingName; label: string }[] = [
  { name: 'towers', label: 'Number of Towers' },
  { name: 'minFloors', label: 'Minimum floors' },
  { name: 'maxFloors', label: 'Maximum floors' },
  { name: 'minApts', label: 'Minimum apartments' },
  { name: 'maxApts', label: 'Maximum apartments' },
];

/** The modal with the tower demo's settings. It closes with them when they are submitted and valid. */
@Component({
  selector: 'app-tower-settings',
  imports: [PAGE_FRAME, TextFieldComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-close-button slot="start" (click)="closeModal()" />
        <ion-title>Configure Project</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <form class="nv-fields" novalidate (submit)="$event.preventDefault(); submit()">
        @for (field of fields; track field.name) {
          <app-text-field
            kind="number"
            [name]="field.name"
            [label]="field.label"
            [text]="typed[field.name] ?? '' + data()()[field.name]"
            [fault]="wasSubmitted() ? faultOf(data()(), field.name) : undefined"
            (textChange)="type(field.name, $event)"
          />
        }
        <button type="submit" class="nv-button">Submit</button>
      </form>
    </ion-content>
  `,
  styles: `
    ion-content {
      --padding-top: var(--nv-4);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TowerSettingsComponent {
  /** The opener's draft, which keeps what is typed when the modal is closed without a result. */
  readonly data = input.required<WritableSignal<TowerDemoSettings>>();
  readonly closeModal = modalCloser<TowerDemoSettings>();

  protected readonly fields = FIELDS;
  protected readonly faultOf = faultOf;
  protected readonly wasSubmitted = signal(false);
  /** The text of the boxes: an emptied one must not turn into "0". */
  protected readonly typed: Partial<Record<SettingName, string>> = {};

  constructor() {
    setUpModal(() => this.closeModal());
  }

  protected type(name: SettingName, text: string): void {
    this.typed[name] = text;
    this.data().update((settings) => ({
      ...settings,
      [name]: readAmount(text, DefaultCulture.culture),
    }));
  }

  protected submit(): void {
    const settings = this.data()();
    this.wasSubmitted.set(true);
    if (!FIELDS.some(({ name }) => faultOf(settings, name))) this.closeModal(settings);
  }
}
