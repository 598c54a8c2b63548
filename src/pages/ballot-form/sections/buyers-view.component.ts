import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { leadDetailLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { BallotBuyer } from '#domain/ballots/ballot';
import { DocumentSlotsComponent } from './document-slots.component';

/** The buyers of a stored ballot. Where the organisation keeps leads, a name leads to the buyer's. */
@Component({
  selector: 'app-buyers-view',
  imports: [DocumentSlotsComponent, TranslatePipe],
  template: `
    @for (buyer of fields().length ? buyers() : []; track $index) {
      <div class="part">
        <h2 class="nv-heading">{{ 'lbl_Buyer' | translate }} {{ $index + 1 }}</h2>
        <dl class="nv-lines">
          @for (field of fields(); track field) {
            @let text = texts.storedValue(field, buyer[field.FieldName]);
            <div>
              <dt>{{ field.Label }}</dt>
              @if (isCrmEnabled && field.FieldName === 'Name' && text && buyer.Id; as id) {
                <dd>
                  <button type="button" class="nv-more link" (click)="openLead(id)">
                    {{ text }}<i class="owicon-arrow-right" aria-hidden="true"></i>
                  </button>
                </dd>
              } @else {
                <dd>{{ text }}</dd>
              }
            </div>
          }
        </dl>
        <app-document-slots owner="Buyer" [stored]="buyer.LeadDocuments" />
      </div>
    } @empty {
      <h2 class="nv-heading">{{ 'lbl_Buyer' | translate }}</h2>
    }
  `,
  styleUrl: './sections.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BuyersViewComponent {
  private readonly navigator = inject(PageNavigator);
  protected readonly texts = inject(OrganisationTexts);
  protected readonly isCrmEnabled = inject(GlobalService).isCRMApplicable();

  readonly buyers = input.required<readonly BallotBuyer[]>();
  readonly fields = input.required<readonly FieldSetting[]>();

  protected openLead(id: Id): void {
    void this.navigator.open(leadDetailLink.at({ id }));
  }
}
