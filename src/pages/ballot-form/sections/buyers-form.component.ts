import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { isRequired } from '#core/functions/custom-form/field-values';
import { hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { BuyerSearch } from '#domain/booking-ui/buyer-search/buyer-search';
import {
  AddButtonComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import type { LeadDetailReply } from '#domain/leads/lead-requests';
import { LeadService } from '#domain/leads/lead.service';
import { LeadInputsComponent } from '#shared/fields/lead-inputs/lead-inputs.component';
import { load } from '#shared/page/load';
import { NvAddressComponent } from '#shared/pickers/places/address.component';
import { BallotDocuments } from '../ballot-documents';
import type { BallotDraft } from '../draft/ballot-draft';
import { ADDRESS_FIELD, type BuyerBlock } from '../draft/buyer-block';
import { DocumentSlotsComponent } from './document-slots.component';

/** The buyers of a ballot, typed in or taken from the leads. */
@Component({
  selector: 'app-buyers-form',
  imports: [
    AddButtonComponent,
    DocumentSlotsComponent,
    LeadInputsComponent,
    NvAddressComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  templateUrl: './buyers-form.component.html',
  styleUrl: './sections.scss',
  styles: `
    .select-lead {
      justify-self: start;
      margin-block: -14px -10px;
    }

    @media (min-width: 959px) {
      .select-lead {
        align-self: center;
        margin: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BuyersFormComponent {
  private readonly search = inject(BuyerSearch);
  private readonly leads = inject(LeadService);
  private readonly documents = inject(BallotDocuments);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  readonly draft = input.required<BallotDraft>();

  protected readonly addressField = ADDRESS_FIELD;
  protected readonly isRequired = isRequired;

  private readonly lead = load<LeadDetailReply, [Id, BuyerBlock]>(
    (BuyerId) => this.leads.getLeadDetail({ BuyerId }),
    {
      loader: true,
      onLoaded: (reply, _, buyer) =>
        hasCode(reply, ResponseCode.PASS)
          ? this.draft().takeOver(buyer, this.documents.linkBuyer({ ...reply }))
          : this.toasts.presentErrorOrGenericMessage(reply),
      onError: () => this.toasts.presentErrorOrGenericMessage(),
    },
  );

  /** Removes a buyer; if the user has entered data, only after a question. */
  protected async remove(buyer: BuyerBlock, name: string): Promise<void> {
    if (!buyer.block.isChanged || (await this.mayClear(name))) this.draft().removeBuyer(buyer);
  }

  /** Lets the user search for a lead, which replaces a buyer. */
  protected async selectLead(buyer: BuyerBlock, name: string, BuyerIndx: number): Promise<void> {
    const found = await this.search.ask({ PropertyId: this.draft().setup.projectId, BuyerIndx });
    if (!found) return;
    if (this.draft().hasElsewhere(found.Id, buyer))
      return this.toasts.presentToast(this.translation.translate('mesg_LeadAlreadyAdded'));
    if (!buyer.hasMoreThanName || (await this.mayClear(name))) await this.lead.run(found.Id, buyer);
  }

  private mayClear(header: string): Promise<boolean> {
    const message = this.translation.translate('lbl_WarningClearForm');
    return this.alerts.confirm({ header, message });
  }
}
