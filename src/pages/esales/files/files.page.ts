import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonFooter } from '@ionic/angular/ion-footer';
import { MyProjectAnalyticsEvent } from '#core/constants/analytics/analytics-events';
import { MediaKind } from '#core/constants/project-codes';
import { ShareKind } from '#core/constants/share-codes';
import { FileService } from '#core/files/file.service';
import { answered } from '#core/functions/reply-codes';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Sharing } from '#core/sharing/sharing';
import { filesLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectFile } from '#domain/projects/records/project-record';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { MediaSharing } from '#domain/projects/sharing/media-sharing';
import { SelectMenu } from '#domain/projects/sharing/select-menu';
import { SelectMode } from '#domain/projects/sharing/select-mode';
import { SelectToolbarComponent } from '#domain/projects/sharing/select-toolbar.component';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { fileGroupsOf, OTHERS } from './file-groups';
import { type FileAction, NvMainFileComponent } from './main-file/main-file.component';

/** The brochures and other documents of the selected project, to read and to share. */
@Component({
  selector: 'app-files',
  imports: [
    PAGE_FRAME,
    IonFooter,
    LoadFailureComponent,
    NvMainFileComponent,
    NvRefresherComponent,
    NvRegisterFooterComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    SelectToolbarComponent,
  ],
  templateUrl: './files.page.html',
  styleUrl: './files.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilesPage {
  private readonly fileService = inject(FileService);
  private readonly menu = inject(SelectMenu);
  private readonly mediaSharing = inject(MediaSharing);
  private readonly navigator = inject(PageNavigator);
  private readonly sharing = inject(Sharing);
  private readonly project = pageProject(inject(ProjectService).selectedProject);

  protected readonly files = load(() => this.getFileList(), {
    loader: () => !this.project.record()?.ListFiles?.length,
    onLoaded: (ListFiles) => this.project.change({ ListFiles }),
  });
  protected readonly fileList = computed(() => fileGroupsOf(this.files.value() ?? []));
  protected readonly collectiveFiles = computed(() => this.fileList().flatMap(({ List }) => List));
  protected readonly hasHeadings = computed(() =>
    this.fileList().some(({ Title }) => Title !== OTHERS),
  );
  protected readonly showZeroState = computed(
    () => !this.fileList().length && !this.files.isLoading(),
  );
  protected readonly selection = new SelectMode(this.collectiveFiles);

  constructor() {
    addBreadcrumb('lbl_BrochureFiles');
    opensSeparately(filesLink);
    void this.files.run();
  }

  protected doRefresh(event: RefresherCustomEvent): void {
    void this.files.run();
    void event.target.complete();
  }

  protected async mainFileAction(action: FileAction): Promise<void> {
    const { file } = action;
    if (action.type === 'viewFile') this.viewFile(file);
    else if (action.type !== 'shareFile') this.selection.toggle(file);
    else {
      const kind = await this.menu.askHowToShare(action.ev);
      if (kind) await this.shareFile([file], kind);
    }
  }

  /** The menu of the title bar. */
  protected async onClickMore(event: Event): Promise<void> {
    const kind = await this.menu.open(event, this.selection, {
      selectAll: this.selection.allMarked() ? 'Deselect all' : 'Select all',
      needsMarks: (kind) => kind !== ShareKind.Line,
    });
    if (!kind) return;
    const marked = this.selection.marked();
    if (!marked.length) return this.selection.end();
    this.mediaSharing.reportBulkShare(marked, MyProjectAnalyticsEvent.MY_PROJECT_FILES_BULK_SHARE);
    await this.shareFile(marked, kind);
  }

  private viewFile(file: ProjectFile): void {
    const project = this.project.record();
    void this.navigator.open(fileViewerLink, {
      files: [{ ...file, type: MediaKind.PDF }],
      options: {
        menuIcon: !file.RestrictShare,
        projectName: project?.Name,
        projectId: project?.Id,
      },
    });
  }

  private shareFile(chosen: readonly ProjectFile[], kind: ShareKind): Promise<void> {
    return this.mediaSharing.withAllowed(chosen, async (files) => {
      this.selection.end();
      const project = this.project.record();
      const message = this.mediaSharing.message(files, project?.Name);
      if (kind === ShareKind.Email)
        this.sharing.share(kind, String(project?.Id), { body: '', files });
      else if (kind !== ShareKind.NativeSharing) this.sharing.share(kind, message);
      else if (files.length > 1) await this.sharing.openSheet(message);
      else await this.mediaSharing.shareAsFile(files[0]!, MediaKind.PDF);
    });
  }

  /** The project keeps its files, so the service is asked only while it has none. */
  private async getFileList(): Promise<ProjectFile[]> {
    const project = this.project.record();
    if (!project) return [];
    if (project.ListFiles?.length) return project.ListFiles;
    const request = { PropertyId: project.Id, IsMarketplace: !!project.isMarketplace };
    return answered(await this.fileService.getFiles(request), 'ListFiles').ListFiles ?? [];
  }
}
