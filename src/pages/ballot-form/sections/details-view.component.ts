import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { FieldSetting } from '#core/models/field-setting';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslationService } from '#core/translation/translation.service';
import type { Ballot } from '#domain/ballots/ballot';
import { groupFields } from '../ballot-setup';
import { DocumentSlotsComponent } from './document-slots.component';

/** The own values and documents of a stored ballot. */
@Component({
  selector: 'app-details-view',
  imports: [DocumentSlotsComponent],
  template: `
    @for (group of groups(); track group) {
      @if (group.heading) {
        <h2 class="nv-heading">{{ group.heading }}</h2>
      }
      <dl class="nv-lines">
        @for (field of group.fields; track field) {
          <div>
            <dt>{{ field.Label }}</dt>
            <dd>{{ texts.storedValue(field, ballot()[field.FieldName]) }}</dd>
          </div>
        }
      </dl>
    }
    <app-document-slots owner="Ballot" [stored]="ballot().BallotDocs" />
  `,
  styleUrl: './sections.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsViewComponent {
  private readonly translation = inject(TranslationService);
  protected readonly texts = inject(OrganisationTexts);

  readonly ballot = input.required<Ballot>();
  readonly fields = input.required<readonly FieldSetting[]>();

  protected readonly groups = computed(() =>
    groupFields(this.fields(), this.translation.translate),
  );
}
