import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { DocumentKind } from '#core/constants/document-codes';
import { AssetPaths } from '#core/constants/layout';
import { MediaKind } from '#core/constants/project-codes';
import type { ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ProjectDetailState } from '../project-detail-state';
import { FeatureFileSharing } from './feature-file-sharing';

/** A project's brochure, to read and to share, and a link to all its files. */
@Component({
  selector: 'app-feature-file',
  imports: [IonButton, TranslatePipe],
  providers: [FeatureFileSharing],
  templateUrl: './feature-file.component.html',
  styleUrl: './feature-file.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FeatureFileComponent {
  readonly project = input.required<ProjectRecord>();

  protected readonly detail = inject(ProjectDetailState);
  protected readonly sharing = inject(FeatureFileSharing);
  private readonly navigator = inject(PageNavigator);

  protected readonly icon = `${AssetPaths.images}fileicon.svg`;
  /** Only a file that is marked as free for sharing may leave the app. */
  protected readonly mayShare = computed(() => {
    const restriction: unknown = this.project().FeatureFile?.RestrictShare;
    return restriction === false || restriction === 0;
  });

  protected viewFeatureFile(file: ViewerFile): void {
    this.detail.report('VIEWFEATUREDFILE');
    void this.navigator.open(fileViewerLink, {
      files: [{ ...file, type: MediaKind.PDF }],
      options: {
        menuIcon: !file.RestrictShare,
        docType: DocumentKind.GeneralDocument,
        projectId: this.project().Id,
        projectName: this.project().Name,
      },
    });
  }
}
