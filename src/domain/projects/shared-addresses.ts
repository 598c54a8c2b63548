import { DOCUMENT, inject, Injectable } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import type { Id } from '#core/models/id';
import type { PageLink } from '#core/navigation/page-link';
import { Device } from '#core/platform/device';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { projectLink } from './project-links';

type Page = Pick<PageLink, 'path'>;

/** The addresses under which people outside the app see a project and its pages. */
@Injectable({ providedIn: 'root' })
export class SharedAddresses {
  private readonly device = inject(Device);
  private readonly document = inject(DOCUMENT);
  private readonly globals = inject(GlobalService);
  private readonly sharing = inject(Sharing);

  /** A project in the prospects' app where that is in use, else in the web viewer. */
  ofProject(id: Id): string {
    const { AllowProspectAnnouncement, WebEmailViewerLink } = this.globals.orgSettings;
    const forProspects = AllowProspectAnnouncement && this.forProspects(projectLink.at({ id }));
    return forProspects || `${WebEmailViewerLink}?propertyId=${id}`;
  }

  /** A page of a project, or the project itself where the page has no address that others can open. */
  ofPage(page: Page, project: Id): string {
    if (this.globals.orgSettings.AllowProspectAnnouncement)
      return this.forProspects(page) ?? this.ofProject(project);
    // A device's own addresses work nowhere else.
    return this.device.isNativeApp ? this.ofProject(project) : this.inThisApp(page);
  }

  /** A page in the prospects' app; none when the organisation hasn't set its address. */
  forProspects({ path }: Page): string | undefined {
    const base = this.globals.orgSettings.ProspectShareLink;
    return base ? `${base.replace(/\/$/, '')}/${path}` : undefined;
  }

  /** A page of this app. */
  inThisApp({ path }: Page): string {
    return new URL(path, this.document.baseURI).href;
  }

  /** Starts an e-mail about a project, or shares its address by messenger. */
  shareProject(kind: ShareKind, id: Id): void {
    if (kind === ShareKind.Email) this.sharing.share(kind, '', { propertyId: id });
    else this.sharing.share(kind, this.ofProject(id));
  }
}
