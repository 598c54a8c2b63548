import { inject, Injectable } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { ExternalApps } from '#core/sharing/external-apps';
import { type SitePlanSpot, SpotKind } from '../site-plan-record';

/** Opens the pictures or the video of a spot in the viewer, its tour in a browser window. */
@Injectable({ providedIn: 'root' })
export class SpotMedia {
  private readonly navigator = inject(PageNavigator);
  private readonly apps = inject(ExternalApps);

  async open({ PT, Url }: SitePlanSpot): Promise<void> {
    const first = Url?.[0];
    if (!first) return;
    const kind = String(PT);
    if (kind === SpotKind.PHOTO) await this.view(Url, MediaKind.IMAGE);
    if (kind === SpotKind.VIDEO) await this.view([first], MediaKind.VIDEO);
    if (kind === SpotKind.TOUR) await this.apps.openWebPage(first);
  }

  private view(addresses: readonly string[], type: MediaKind): Promise<boolean> {
    const files = addresses.map((Url) => ({ Title: '', Url, type }));
    return this.navigator.open(fileViewerLink, { files });
  }
}
