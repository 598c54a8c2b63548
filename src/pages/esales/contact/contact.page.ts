import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ContactTab, MediaKind } from '#core/constants/project-codes';
import { answered } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { TranslationService } from '#core/translation/translation.service';
import { contactsLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvTabButtonsComponent } from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { type ContactSections, contactSections, isMultiContacts } from './contact-sections';
import { ContactService } from './contact.service';

/** The contacts for the selected project, and the agents' commission. */
@Component({
  selector: 'app-contact',
  imports: [
    PAGE_FRAME,
    IonFooter,
    LinkPipe,
    LoadFailureComponent,
    NvRegisterFooterComponent,
    NvTabButtonsComponent,
    NvZeroStateComponent,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './contact.page.html',
  styleUrl: './contact.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactPage {
  private readonly contacts = inject(ContactService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = inject(PageNavigator);
  private readonly project = inject(ProjectService).selectedProject;

  protected readonly sections = load(() => this.getContactInfo(), { loader: true });
  protected readonly displaySegment = linkedSignal<Id | undefined>(
    () => this.sections.value()?.first,
  );
  protected readonly ContactTab = ContactTab;

  constructor() {
    pageProject(this.project);
    addBreadcrumb('lbl_Contacts');
    opensSeparately(contactsLink);
    void this.sections.run();
  }

  /** Shows a contact's picture full screen. */
  protected viewImage(Url: string): void {
    const Title = this.translation.translate('lbl_Contacts');
    void this.navigator.open(fileViewerLink, { files: [{ Title, Url, type: MediaKind.IMAGE }] });
  }

  private async getContactInfo(): Promise<ContactSections | undefined> {
    if (!this.project) return undefined;
    const IsMarketplace = isMultiContacts(this.project);
    const reply = await this.contacts.getFiles({ PropertyId: this.project.Id, IsMarketplace });
    return contactSections(answered(reply), !!IsMarketplace, this.translation.translate);
  }
}
