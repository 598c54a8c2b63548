import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { UnreadNotices, upToNine } from '#app/notices/unread-notices';
import { OnlineState } from '#app/offers/online-state';
import { RoutePaths } from '#core/constants/route-paths';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { AvatarComponent } from '../avatar/avatar.component';
import { FrameLayout } from '../frame-layout';
import { OnlineBlockComponent } from '../online-block/online-block.component';
import { NoticesPullDownComponent } from './notices-pull-down.component';

/** The bar of wide windows: the logo, new notices, and who is signed in. */
@Component({
  selector: 'app-top-bar',
  imports: [AvatarComponent, NoticesPullDownComponent, OnlineBlockComponent, TranslatePipe],
  templateUrl: './top-bar.component.html',
  styleUrl: './top-bar.component.scss',
  host: {
    role: 'region', // the banner is the page's own header
    '[attr.aria-label]': "translation.translate('lbl_Account')",
    '(document:click)': 'hideOpenedPopups()',
    '(keydown.escape)': 'hideOpenedPopups()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarComponent {
  private readonly navigation = inject(NavController);
  protected readonly rights = inject(Rights);
  protected readonly translation = inject(TranslationService);
  protected readonly layout = inject(FrameLayout);
  protected readonly notices = inject(UnreadNotices);
  protected readonly state = inject(OnlineState);
  protected readonly upToNine = upToNine;
  /** At most one of the two is open, until another page opens. */
  protected readonly pullDown = linkedSignal<unknown, 'notices' | 'profile' | undefined>({
    source: inject(Router).lastSuccessfulNavigation,
    computation: () => undefined,
  });

  /** Opens the newest notices; without a new one the page of all. */
  protected showNotificationPullDown(event: Event): void {
    if (!this.notices.notificaitionCount()) return this.gotoNotificationPage();
    event.stopPropagation();
    this.pullDown.update((open) => (open === 'notices' ? undefined : 'notices'));
    if (this.pullDown()) void this.notices.getTopUnreadNotifications();
  }

  protected showProfile(event: Event): void {
    event.stopPropagation();
    this.pullDown.update((open) => (open === 'profile' ? undefined : 'profile'));
  }

  /** Like an entry of the menu: the breadcrumbs start over, and Back returns. */
  protected gotoNotificationPage(): void {
    void this.navigation.navigateRoot(RoutePaths.NOTFICIATIONS_LIST);
  }

  protected onProspectLogin(): void {
    void this.navigation.navigateForward(RoutePaths.LOGIN);
  }

  protected hideOpenedPopups(): void {
    this.pullDown.set(undefined);
  }
}
