import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { AnchorButton } from '../../../core/models/anchor-button';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { ProjectService } from '../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../domain/projects/records/project-record';
import { NvRegisterFooterComponent } from '../../../domain/projects/register-footer/register-footer.component';
import { ownProject } from '../../../domain/projects/selection/own-project';
import { ScrollHideDirective } from '../../../shared/directives/scroll-hide.directive';
import { LinkPipe } from '../../../shared/pipes/link.pipe';
import { inTrail } from '../../../shared/services/page/trail';
import { NvAnchorButtonsComponent } from '../../../shared/ui/anchor-buttons/anchor-buttons.component';
import { NvBackButtonComponent } from '../../../shared/ui/back-button/back-button.component';
import { ScrollTopComponent } from '../../../shared/ui/scroll-top/scroll-top.component';
import { projectFacts } from './project-facts';

/** All that is written down about a project, as the page before handed it over. */
@Component({
  selector: 'app-project-info-detail',
  imports: [
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    LinkPipe,
    NvAnchorButtonsComponent,
    NvBackButtonComponent,
    NvRegisterFooterComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    TranslatePipe,
  ],
  templateUrl: './project-info-detail.page.html',
  styleUrl: './project-info-detail.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectInfoDetailPage {
  private readonly translation = inject(TranslationService);

  protected readonly project = (inject(Router).currentNavigation()?.extras.state ??
    {}) as ProjectRecord;
  protected readonly projectInfo = projectFacts(this.project, (key) =>
    this.translation.translate(key),
  );
  protected readonly anchorLinkData: readonly AnchorButton[] = [
    this.anchor('lbl_Information', 'idInformation', true),
    this.anchor('lbl_Facilities', 'idFacilities', false),
  ];

  constructor() {
    ownProject(inject(ProjectService).selectedProject);
    inTrail('lbl_ProjectDetails');
  }

  private anchor(text: string, elementId: string, selected: boolean): AnchorButton {
    return { text: this.translation.translate(text), elementId, count: 0, selected };
  }
}
