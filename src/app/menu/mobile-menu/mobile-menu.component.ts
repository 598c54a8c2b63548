import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenu } from '@ionic/angular/ion-menu';
import { NavController } from '@ionic/angular/nav-controller';
import { delayWhen, first } from 'rxjs';
import { OnlineState } from '#app/offers/online-state';
import { RoutePaths } from '#core/constants/route-paths';
import { OpenOverlays } from '#core/platform/open-overlays';
import { untilIdle } from '#core/platform/until-idle';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { AppMenu } from '../app-menu';
import { AvatarComponent } from '../avatar/avatar.component';
import { FrameLayout } from '../frame-layout';
import { OnlineBlockComponent } from '../online-block/online-block.component';

/** The menu of narrow windows: a page's menu button slides it in. */
@Component({
  selector: 'app-mobile-menu',
  imports: [AvatarComponent, IonContent, IonHeader, IonMenu, OnlineBlockComponent, TranslatePipe],
  templateUrl: './mobile-menu.component.html',
  styleUrl: './mobile-menu.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MobileMenuComponent {
  private readonly navigation = inject(NavController);
  protected readonly overlays = inject(OpenOverlays);
  protected readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  protected readonly layout = inject(FrameLayout);
  protected readonly menu = inject(AppMenu);
  protected readonly state = inject(OnlineState);
  protected readonly menuId = 'mobileMenu';
  /** Whether the menu has its content, which comes after the first page, or as soon as somebody opens the menu. */
  protected readonly isFilled = signal(false);

  /** The notices first, then a line, then all others. */
  protected readonly entries = computed(() => [this.menu.notificationMenu(), ...this.menu.menus()]);

  constructor() {
    inject(Router)
      .events.pipe(
        first((event) => event instanceof NavigationEnd),
        delayWhen(untilIdle),
      )
      .subscribe(() => this.isFilled.set(true));
  }

  protected async onProspectLogin(): Promise<void> {
    await this.overlays.closeMenu();
    await this.navigation.navigateForward(RoutePaths.LOGIN);
  }
}
