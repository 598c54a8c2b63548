import { inject, Injectable, signal } from '@angular/core';
import { InfoMessageType } from '#core/constants/layout';
import { TipKey } from '#core/constants/storage-keys';
import { GlobalService } from '#core/state/global.service';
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
    private readonly key: TipKey,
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
    void this.globals.dbget(key).then((wasClosed) => wasClosed || this.shown.set(tip));
  }

  close(): void {
    this.shown.set(undefined);
    void this.globals.saveToDB(this.key, true);
  }
}

/** The two tips of the Overview tab. */
@Injectable()
export class Tips {
  readonly welcome = new Tip(
    TipKey.WELCOME_DASHBOARD,
    'txt_WelcomeDashboard',
    'txt_WelcomeDashboardBody',
  );
  readonly inventory = new Tip(TipKey.INVENTORY, 'txt_Tips', 'txt_WelcomeDashboardInv');
}
