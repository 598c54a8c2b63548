import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { RoutePaths } from '../../../core/constants/route-paths';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { NvRegisterFooterComponent } from '../../../domain/projects/register-footer/register-footer.component';
import { OpenProject } from './open-project';

/** The foot of the page: an agent finds the people who sell a marketplace project, a prospect leaves word. */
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
    <app-nv-register-footer [footerText]="open.selectedProject()?.Name" />
  `,
  styles: `
    p {
      align-self: center;
      font-weight: 500;
    }

    @media (min-width: 959px) {
      ion-button {
        flex: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactFooterComponent {
  protected readonly open = inject(OpenProject);
  private readonly router = inject(Router);

  protected readonly showContacts = computed(
    () =>
      this.open.isMarketplaceProject &&
      !!this.open.selectedProject() &&
      !this.open.menuSetting()?.HideCont,
  );

  protected gotoContacts(): void {
    this.open.report('CONTACTS_STICKY');
    void this.router.navigate([RoutePaths.CONTACTS]);
  }
}
