import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { MediaKind } from '#core/constants/project-codes';
import { inFileOrder } from '#core/functions/file-order';
import { answered } from '#core/functions/reply-codes';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { NvRefresherComponent } from '#shared/ui/refresher/refresher.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { type GeneralFileRecord, GeneralFilesService } from './general-files.service';

/** The organisation's documents that belong to no project. */
@Component({
  selector: 'app-general-files',
  imports: [
    PAGE_FRAME,
    IonButtons,
    IonMenuButton,
    LoadFailureComponent,
    NvRefresherComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './general-files.page.html',
  styleUrl: './general-files.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GeneralFilesPage {
  private readonly service = inject(GeneralFilesService);
  private readonly navigator = inject(PageNavigator);

  protected readonly fileList = load(() => this.getFileList(), { loader: true });

  constructor() {
    addBreadcrumb('lbl_GeneralFiles');
    void this.fileList.run();
  }

  /** Every general file is taken to be a PDF. */
  protected viewFile(file: GeneralFileRecord): void {
    void this.navigator.open(fileViewerLink, { files: [{ ...file, type: MediaKind.PDF }] });
  }

  protected doRefresh(event: RefresherCustomEvent): void {
    void this.fileList.run();
    void event.target.complete();
  }

  private async getFileList(): Promise<GeneralFileRecord[]> {
    return inFileOrder(answered(await this.service.getFiles(), 'GeneralFiles').GeneralFiles ?? []);
  }
}
