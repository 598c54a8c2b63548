import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { RoutePaths } from '../../../core/constants/route-paths';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { BreadcrumbList } from '../../notices/breadcrumb-list';
import { UnreadNotices, upToNine } from '../../notices/unread-notices';
import { OnlineState } from '../../offers/online-state';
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
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly breadcrumbs = inject(BreadcrumbList);
  protected readonly globals = inject(GlobalService);
  protected readonly translation = inject(TranslationService);
  protected readonly layout = inject(FrameLayout);
  protected readonly notices = inject(UnreadNotices);
  protected readonly state = inject(OnlineState);
  protected readonly upToNine = upToNine;
  /** At most one of the two is open. */
  protected readonly pullDown = signal<'notices' | 'profile' | undefined>(undefined);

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

  /** In place of the current page. */
  protected gotoNotificationPage(): void {
    if (this.router.url !== `/${RoutePaths.NOTFICIATIONS_LIST}`) this.breadcrumbs.clearBreadCrumb();
    void this.navigation.navigateRoot(RoutePaths.NOTFICIATIONS_LIST, { replaceUrl: true });
  }

  protected onProspectLogin(): void {
    void this.navigation.navigateForward(RoutePaths.LOGIN);
  }

  protected hideOpenedPopups(): void {
    this.pullDown.set(undefined);
  }
}
