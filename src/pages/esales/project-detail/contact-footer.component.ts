import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PageNavigator } from '#core/navigation/page-navigator';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { contactsLink } from '#domain/projects/project-links';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { ProjectDetailState } from './project-detail-state';

/** The footer of the page: an agent finds the people who sell a marketplace project, a prospect leaves a message. */
@Component({
  selector: 'app-contact-footer',
  imports: [IonButton, NvRegisterFooterComponent, TranslatePipe],
  template: `
    @if (showContacts()) {
      <div class="nv-foot">
        <p>{{ 'lbl_InterestedKnowMore' | translate }}</p>
        <ion-button (click)="gotoContacts()">{{ 'lbl_FindContacts' | translate }}</ion-button>
      </div>
    }
    <app-nv-register-footer [footerText]="detail.selectedProject()?.Name" />
  `,
  styles: `
    p {
      align-self: center;
      font-weight: 500;
    }

    ion-button {
      flex: 0 1 auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactFooterComponent {
  protected readonly detail = inject(ProjectDetailState);
  private readonly navigator = inject(PageNavigator);

  protected readonly showContacts = computed(
    () =>
      this.detail.isMarketplaceProject &&
      !!this.detail.selectedProject() &&
      !this.detail.menuSetting()?.HideCont,
  );

  protected gotoContacts(): void {
    this.detail.report('CONTACTS_STICKY');
    void this.navigator.open(contactsLink);
  }
}
