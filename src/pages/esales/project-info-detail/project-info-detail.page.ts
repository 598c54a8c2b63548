import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import type { AnchorButton } from '#core/models/anchor-button';
import { TranslationService } from '#core/translation/translation.service';
import { projectInfoLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { NvAnchorButtonsComponent } from '#shared/ui/anchor-buttons/anchor-buttons.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { projectFacts } from './project-facts';

/** All the details of the selected project. */
@Component({
  selector: 'app-project-info-detail',
  imports: [
    PAGE_FRAME,
    IonFooter,
    LinkPipe,
    NvAnchorButtonsComponent,
    NvRegisterFooterComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './project-info-detail.page.html',
  styleUrl: './project-info-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectInfoDetailPage {
  private readonly translation = inject(TranslationService);

  protected readonly project = inject(ProjectService).selectedProject ?? { Id: '' };
  protected readonly projectInfo = projectFacts(this.project, this.translation.translate);
  protected readonly anchorLinkData: readonly AnchorButton[] = [
    this.anchor('lbl_Information', 'idInformation', true),
    this.anchor('lbl_Facilities', 'idFacilities', false),
  ];

  constructor() {
    pageProject(inject(ProjectService).selectedProject);
    addBreadcrumb('lbl_ProjectDetails');
    opensSeparately(projectInfoLink);
  }

  private anchor(text: string, elementId: string, selected: boolean): AnchorButton {
    return { text: this.translation.translate(text), elementId, count: 0, selected };
  }
}
