import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { TranslationService } from '#core/translation/translation.service';
import { LeadInputsComponent } from '#shared/fields/lead-inputs/lead-inputs.component';
import { groupFields } from '../ballot-setup';
import type { FieldBlock } from '../draft/field-block';
import { DocumentSlotsComponent } from './document-slots.component';

/** The ballot's own fields and documents, to fill in. */
@Component({
  selector: 'app-details-form',
  imports: [DocumentSlotsComponent, LeadInputsComponent],
  template: `
    @for (group of groups(); track $index) {
      @if (!$first) {
        <h2 class="nv-heading">{{ group.heading }}</h2>
      }
      <div class="nv-fields">
        @for (field of group.fields; track field) {
          <app-lead-inputs
            [id]="block().elementId(field.FieldName)"
            [value]="field"
            [input]="block().context()"
            (onupdate)="block().take(field, $event)"
          />
        }
      </div>
    }
    <app-document-slots owner="Ballot" [block]="block()" />
  `,
  styleUrl: './sections.scss',
  styles: `
    :host {
      padding-top: var(--nv-2);
    }
  `,
  host: { '(focusin)': 'block().begin()', '(pointerdown)': 'block().begin()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsFormComponent {
  private readonly translation = inject(TranslationService);

  readonly block = input.required<FieldBlock>();

  protected readonly groups = computed(() =>
    groupFields(this.block().fields, this.translation.translate),
  );
}
