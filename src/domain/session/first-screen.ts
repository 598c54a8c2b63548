import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { homeRoute } from '#core/functions/routes';
import { GlobalService } from '#core/state/global.service';
import { PortalLinks } from './portal-links';

/** How the user came to sign in. */
export interface Arrival {
  /** The address that was asked for before. */
  returnUrl?: string | null;
  /** A prospect's screens are still open and must be reloaded. */
  fromProspect?: boolean;
}

/** Opens what the user sees first after a sign-in. */
@Injectable({ providedIn: 'root' })
export class FirstScreen {
  private readonly globals = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);
  private readonly portal = inject(PortalLinks);

  /** Inside the agent portal the page that its link names, else the requested address, else the home screen. */
  async open({ returnUrl, fromProspect }: Arrival): Promise<void> {
    if (this.globals.fromPelwick) return this.portal.deepLinkingLogic();
    const home = homeRoute(this.globals.orgSettings.DefaultHomeScreen);
    const wanted = isOwnAddress(returnUrl) ? returnUrl : home;
    // The organisation may not have the requested page.
    if (!(await this.setRoot(wanted, fromProspect))) await this.setRoot(home, fromProspect);
  }

  /** Opens an address as the only page; with `refresh` the page reads everything again. */
  private setRoot(address: string, refresh = false): Promise<boolean> {
    const url = this.router.parseUrl(address);
    if (refresh) url.queryParams = { ...url.queryParams, refresh };
    return this.navigation.navigateRoot(url, { replaceUrl: true });
  }
}

/** Whether a text is an address inside this app; two slashes would begin another site. */
function isOwnAddress(text: string | null | undefined): text is string {
  return /^\/(?![/\\])/.test(text ?? '');
}
