import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ExternalApps } from '#core/sharing/external-apps';
import { Sharing } from '#core/sharing/sharing';
import type { ShareOption } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { NvPopoverComponent } from '#shared/ui/option-popover/option-popover.component';
import { UnitSharing } from '../unit-sharing';

/** The organisation's offer of a home loan pre-approval. */
@Component({
  selector: 'app-loan-card',
  imports: [TranslatePipe],
  template: `
    <h2>{{ 'lbl_HLPA_Title' | translate }}</h2>
    <p class="nv-small nv-quiet">{{ 'lbl_HLPA_Message' | translate }}</p>
    <div class="nv-row">
      <button type="button" class="nv-more" (click)="openInBrowser()">
        {{ 'lbl_Find_More' | translate }}
        <i class="owicon-arrow-right nv-icon-small" aria-hidden="true"></i>
      </button>
      <button type="button" class="nv-more" (click)="openDropdown($event)">
        <i class="owicon-share-o nv-icon-small" aria-hidden="true"></i>
        {{ 'lbl_Share' | translate }}
      </button>
    </div>
  `,
  styles: `
    :host {
      padding: var(--nv-4) var(--nv-4) var(--nv-1);
    }

    p {
      margin-top: var(--nv-1);
    }

    div {
      flex-wrap: wrap;
      justify-content: space-between;
    }
  `,
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoanCardComponent {
  private readonly globals = inject(GlobalService);
  private readonly menus = inject(MenuService);
  private readonly unitSharing = inject(UnitSharing);
  private readonly apps = inject(ExternalApps);
  private readonly sharing = inject(Sharing);

  protected openInBrowser(): void {
    const address = this.globals.orgSettings.HlpaUrl;
    if (address) this.apps.openInBrowser(address);
  }

  protected async openDropdown(event: Event): Promise<void> {
    const data = this.sharing.options();
    const chosen = await this.menus.open<ShareOption>(NvPopoverComponent, { data }, event);
    if (chosen) this.unitSharing.shareLoanOffer(chosen.value);
  }
}
