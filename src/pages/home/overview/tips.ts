import { inject, Injectable, signal } from '@angular/core';
import { InfoMessageType } from '#core/constants/layout';
import { GlobalService } from '#core/state/global.service';
import type { StoreRow } from '#core/state/store-row';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import type { InfoMessageData } from '#shared/ui/info-message/info-message.component';

/** A tip that shows until the user closes it, and then stays away until the next sign-in. */
class Tip {
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly shown = signal<InfoMessageData | undefined>(undefined);

  /** None once it is closed. */
  readonly data = this.shown.asReadonly();

  constructor(
    private readonly closed: StoreRow<boolean>,
    titleKey: string,
    messageKey: string,
  ) {
    const tip: InfoMessageData = {
      type: InfoMessageType.INFO,
      titleIcon: 'owicon-info',
      title: this.translation.translate(titleKey),
      message: this.translation.translate(messageKey),
      showClose: true,
      marginZero: true,
    };
    void this.globals.dbget(closed).then((wasClosed) => wasClosed || this.shown.set(tip));
  }

  close(): void {
    this.shown.set(undefined);
    void this.globals.dbset(this.closed, true);
  }
}

/** The two tips of the Overview tab. */
@Injectable()
export class Tips {
  readonly welcome = new Tip(
    Stored.closedWelcomeTip,
    'txt_WelcomeDashboard',
    'txt_WelcomeDashboardBody',
  );
  readonly inventory = new Tip(Stored.closedInventoryTip, 'txt_Tips', 'txt_WelcomeDashboardInv');
}
