import {
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Two or three choices that exclude each other. All texts are translation keys. */
export interface SegmentData {
  /** The line above the choices; may be empty. */
  label: string;
  data: { name: string; value: number }[];
}

/** A small setting in a form: one of a few choices side by side. */
@Component({
  selector: 'app-nv-segment',
  imports: [IonLabel, IonSegment, IonSegmentButton, TranslatePipe],
  template: `
    @if (data().label; as label) {
      <span class="label">{{ label | translate }}</span>
    }
    <ion-segment
      [value]="current()"
      [disabled]="IsDisabled()"
      [attr.aria-label]="data().label && (data().label | translate)"
      (ionChange)="tabClicked(+$event.detail.value!)"
    >
      @for (choice of data().data; track choice.value) {
        <ion-segment-button [value]="choice.value">
          <ion-label>{{ choice.name | translate }}</ion-label>
        </ion-segment-button>
      }
    </ion-segment>
  `,
  styles: `
    :host {
      display: block;
    }

    .label {
      display: block;
      margin-bottom: var(--nv-1);
      color: var(--nv-ink-2);
      font: var(--nv-small);
    }

    @media (min-width: 959px) {
      ion-segment {
        grid-auto-columns: max-content;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvSegmentComponent {
  readonly data = input.required<SegmentData>();
  /** The `value` of the marked choice. */
  readonly defaultValue = input<Id>();
  readonly IsDisabled = input(false);
  readonly onSelect = output<number>();

  private readonly marked = computed(
    () => this.data().data.find(({ value }) => sameId(value, this.defaultValue()))?.value,
  );
  protected readonly current = linkedSignal(this.marked);

  /** Takes a choice, tapped or reached by dragging. */
  tabClicked(value: number): void {
    this.current.set(value);
    this.onSelect.emit(value);
  }
}
