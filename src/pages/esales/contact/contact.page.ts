import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ContactTab, MediaKind } from '../../../core/constants/project-codes';
import { LoadingService } from '../../../core/feedback/loading.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { UiUtilService } from '../../../core/utility/ui-util.service';
import { ProjectService } from '../../../domain/projects/project.service';
import { NvRegisterFooterComponent } from '../../../domain/projects/register-footer/register-footer.component';
import { ownProject } from '../../../domain/projects/selection/own-project';
import { ScrollHideDirective } from '../../../shared/directives/scroll-hide.directive';
import { LinkPipe } from '../../../shared/pipes/link.pipe';
import { inTrail } from '../../../shared/services/page/trail';
import { NvBackButtonComponent } from '../../../shared/ui/back-button/back-button.component';
import { ScrollTopComponent } from '../../../shared/ui/scroll-top/scroll-top.component';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '../../../shared/ui/tab-buttons/tab-buttons.component';
import { NvWidgetLoadingComponent } from '../../../shared/ui/widget-loading/widget-loading.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '../../../shared/ui/zero-state/zero-state.component';
import { type ContactSections, contactSections, isMultiContacts } from './contact-sections';
import { ContactService } from './contact.service';

/** Whom to turn to about the selected project, and what agents earn on it. */
@Component({
  selector: 'app-contact',
  imports: [
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    LinkPipe,
    NvBackButtonComponent,
    NvRegisterFooterComponent,
    NvTabButtonsComponent,
    NvWidgetLoadingComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
    TranslatePipe,
  ],
  templateUrl: './contact.page.html',
  styleUrl: './contact.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactPage {
  private readonly contacts = inject(ContactService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly ui = inject(UiUtilService);
  private readonly project = inject(ProjectService).selectedProject;

  /** Absent until they have been loaded. */
  protected readonly sections = signal<ContactSections | undefined>(undefined);
  protected readonly displaySegment = signal<ContactTab>(ContactTab.CONTACTS);
  protected readonly failed = signal(false);
  protected readonly showZeroState = computed(() => {
    const sections = this.sections();
    return !!sections && !sections.contacts.length && !sections.commissions.length;
  });
  protected readonly zeroStateData: ZeroStateData = {
    titleIcon: 'owicon-warning-o',
    title: this.translation.translate('txt_ZeroStateContacts'),
  };
  protected readonly ContactTab = ContactTab;

  constructor() {
    ownProject(this.project);
    inTrail('lbl_Contacts');
    void this.getContactInfo();
  }

  protected async getContactInfo(): Promise<void> {
    const project = this.project;
    if (!project) return;
    const IsMarketplace = isMultiContacts(project);
    this.failed.set(false);
    void this.loading.showLoading();
    const asked = this.contacts.getFiles({ PropertyId: project.Id, IsMarketplace });
    const reply = await asked.catch(() => undefined);
    void this.loading.hideLoading();
    if (!reply) return this.failed.set(true);
    const translate = (key: string) => this.translation.translate(key);
    const sections = contactSections(reply, !!IsMarketplace, translate);
    this.sections.set(sections);
    this.displaySegment.set(sections.first);
  }

  protected segmentChanged({ key }: TabButton): void {
    this.displaySegment.set(key as ContactTab);
  }

  /** Shows a contact's picture full screen. */
  protected viewImage(Url: string): void {
    const Title = this.translation.translate('lbl_Contacts');
    void this.ui.viewFile([{ Title, Url, type: MediaKind.IMAGE }]);
  }
}
