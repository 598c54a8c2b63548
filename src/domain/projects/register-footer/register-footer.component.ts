import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Modals } from '#core/modals/modals';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { ProjectService } from '../project.service';

/** The footer of a project's pages, from which a prospect can contact the people who sell it. Nobody else sees it. */
@Component({
  selector: 'app-nv-register-footer',
  imports: [IonButton, TranslatePipe],
  template: `
    @if (isProspect()) {
      <div class="nv-foot">
        @if (footerText()) {
          <p class="nv-cut">{{ footerText() }}</p>
        }
        <ion-button (click)="gotoSelfRegister()">{{ 'lbl_RegisterToday' | translate }}</ion-button>
      </div>
    }
  `,
  styles: `
    p {
      align-self: center;
      font-weight: 500;
    }

    @media (min-width: 959px) {
      ion-button {
        flex: none;
        margin-inline-start: auto;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvRegisterFooterComponent {
  /** Precedes the button. */
  readonly footerText = input<string>();

  protected readonly isProspect = inject(Rights).isProspect;
  private readonly projects = inject(ProjectService);
  private readonly modals = inject(Modals);

  /** Opens the visitor form for the selected project. */
  protected async gotoSelfRegister(): Promise<void> {
    const selectedProjectId = this.projects.selectedProject?.Id;
    if (!selectedProjectId) return;
    await this.modals.open('visitorForm', { selectedProjectId, viewAsModal: true });
  }
}
