import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { MyProjectAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { InfoMessageType } from '#core/constants/layout';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { galleryOf } from '#core/functions/gallery';
import type { MenuOption } from '#core/models/menu-option';
import type { ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from '#core/sharing/external-apps';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { galleryLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { MediaSharing } from '#domain/projects/sharing/media-sharing';
import { SelectMenu } from '#domain/projects/sharing/select-menu';
import { SelectMode } from '#domain/projects/sharing/select-mode';
import { SelectToolbarComponent } from '#domain/projects/sharing/select-toolbar.component';
import { GreyScaleDirective } from '#shared/directives/grey-scale.directive';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { sectionsOf } from './gallery-sections';
import { GalleryTileComponent } from './gallery-tile/gallery-tile.component';

/** All pictures, videos and virtual tours of the selected project, to look at and to share. */
@Component({
  selector: 'app-gallery',
  imports: [
    PAGE_FRAME,
    GalleryTileComponent,
    GreyScaleDirective,
    InfoMessageComponent,
    IonFooter,
    NvAnchorButtonsComponent,
    NvEllipsisMenuComponent,
    NvRegisterFooterComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SelectToolbarComponent,
  ],
  templateUrl: './gallery.page.html',
  styleUrl: './gallery.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GalleryPage {
  private readonly globals = inject(GlobalService);
  private readonly menu = inject(SelectMenu);
  private readonly mediaSharing = inject(MediaSharing);
  private readonly translation = inject(TranslationService);
  private readonly apps = inject(ExternalApps);
  private readonly navigator = inject(PageNavigator);
  private readonly sharing = inject(Sharing);
  private readonly project = inject(ProjectService).selectedProject;

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly gallery = galleryOf(this.project ?? {});
  protected readonly sections = sectionsOf(this.gallery);
  protected readonly selection = new SelectMode(() => this.gallery.collectiveFiles, {
    endsWhenEmpty: true,
  });
  protected readonly ellipsisItems = this.sharing.options(true);
  protected readonly showFirstTimeMessage = signal(false);
  protected readonly firstTimeMessageData: InfoMessageData = {
    title: this.translation.translate('mesg_SelectMedia'),
    type: InfoMessageType.INFO,
    titleIcon: 'owicon-info',
    showClose: true,
    marginZero: true,
  };

  constructor() {
    pageProject(this.project);
    addBreadcrumb('lbl_Gallery');
    opensSeparately(galleryLink);
    void this.globals
      .dbget(Stored.closedGalleryTip)
      .then((wasClosed) => this.showFirstTimeMessage.set(!wasClosed));
  }

  protected closeFirstTimeMsg(): void {
    this.showFirstTimeMessage.set(false);
    void this.globals.dbset(Stored.closedGalleryTip, true);
  }

  protected onItemClick(item: ViewerFile): void {
    if (this.selection.isOn()) this.selection.toggle(item);
    else if (item.type === MediaKind.VIRTUAL_TOUR) void this.apps.openWebPage(item.Url);
    else this.viewItem(item);
  }

  /** The menu of a phone's title bar. */
  protected async onClickMore(event: Event): Promise<void> {
    const selectAll = this.selectAllText();
    const kind = await this.menu.open(event, this.selection, { selectAll });
    if (kind) await this.shareMarked((files) => this.shareFromMenu(files, kind));
  }

  /** A way to share was chosen in a wide screen's title bar. */
  protected onEllipsisMenuChanged({ value }: MenuOption): Promise<void> {
    return this.shareMarked((files) => this.shareLinks(files, value as ShareKind));
  }

  protected selectAllText(): string {
    return this.translation.translate(
      this.selection.allMarked() ? 'lbl_DeselectAll' : 'lbl_SelectAll',
    );
  }

  private viewItem(item: ViewerFile): void {
    const { collectiveFiles, categorizedData } = this.gallery;
    void this.navigator.open(fileViewerLink, {
      files: collectiveFiles,
      options: {
        menuIcon: true,
        index: collectiveFiles.indexOf(item),
        projectName: this.project?.Name,
        projectId: this.project?.Id,
        categorizedData,
      },
    });
  }

  private async shareMarked(share: (files: ViewerFile[]) => unknown): Promise<void> {
    const marked = this.selection.marked();
    if (!marked.length) return this.selection.end();
    this.mediaSharing.reportBulkShare(
      marked,
      MyProjectAnalyticsEvent.MY_PROJECT_GALLERY_BULK_SHARE,
    );
    await this.mediaSharing.withAllowed(marked, (files) => {
      this.selection.end();
      return share(files);
    });
  }

  /** One picture goes to the device's share sheet as a file. */
  private shareFromMenu(files: ViewerFile[], kind: ShareKind): Promise<void> {
    const only = files.length === 1 ? files[0] : undefined;
    return kind === ShareKind.NativeSharing && only?.type === MediaKind.IMAGE
      ? this.mediaSharing.shareAsFile(only, MediaKind.IMAGE)
      : this.shareLinks(files, kind);
  }

  private async shareLinks(files: ViewerFile[], kind: ShareKind): Promise<void> {
    const body = this.mediaSharing.message(files, this.project?.Name);
    if (kind === ShareKind.NativeSharing) await this.sharing.openSheet(body);
    else if (kind !== ShareKind.Email) this.sharing.share(kind, body);
    else this.sharing.share(kind, String(this.project?.Id), { body, type: 2 });
  }
}
