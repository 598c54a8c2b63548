import { inject, Injectable } from '@angular/core';
import { GaService } from '#core/analytics/ga.service';
import { ShareKind } from '#core/constants/share-codes';
import { fillText } from '#core/functions/texts';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { ShownUnit } from './shown-unit';

/** Passes the page's unit, or the organisation's loan offer, on to a buyer. */
@Injectable()
export class UnitSharing {
  private readonly shown = inject(ShownUnit);
  private readonly globals = inject(GlobalService);
  private readonly analytics = inject(GaService);
  private readonly translation = inject(TranslationService);
  private readonly sharing = inject(Sharing);

  /** Shares a link to the unit; the e-mail page writes its own text. */
  shareUnit(kind: ShareKind): void {
    if (kind === ShareKind.Email) return this.writeEmail();
    const message = fillText(this.translation.translate('mesg_UnitWhatsAppShareMessage'), {
      UnitNumber: this.shown.name(),
      ProjectName: this.shown.project().Name,
    });
    const viewer = this.globals.orgSettings.WebEmailViewerLink ?? '';
    this.sharing.share(kind, `${message} ${viewer}?unitid=${this.shown.unit().Id}`);
  }

  /** Shares the address at which a buyer applies for a loan. */
  shareLoanOffer(kind: ShareKind): void {
    const user = this.globals.User;
    const text = fillText(this.translation.translate('mesg_HLPA_Email'), {
      hlpaurl: this.globals.orgSettings.HlpaUrl,
      org: user?.OrgName,
      hashuser: this.analytics.generateHash(user?.UserName ?? ''),
    });
    if (kind === ShareKind.Email) this.writeEmail({ body: text });
    else this.sharing.share(kind, text);
  }

  private writeEmail(extras?: { body: string }): void {
    const propertyId = String(this.shown.project().Id);
    this.sharing.share(ShareKind.Email, propertyId, { unitId: this.shown.unit().Id, ...extras });
  }
}
