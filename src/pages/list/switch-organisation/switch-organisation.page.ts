import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { RoutePaths } from '../../../core/constants/route-paths';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import type { OrgOption } from '../../../core/models/org-option';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { inTrail } from '../../../shared/services/page/trail';
import { CloseButtonComponent } from '../../../shared/ui/close-button/close-button.component';
import { OrganisationChange } from './organisation-change';

/** An organisation as the settings page hands it over. */
type OrganisationChoice = OrgOption & { readonly checked: boolean };

/** Lets a user of several organisations move to another one, with the password. */
@Component({
  selector: 'app-switch-organisation',
  imports: [
    CloseButtonComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonInput,
    IonModal,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './switch-organisation.page.html',
  styleUrls: ['../account-page.scss', './switch-organisation.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwitchOrganisationPage {
  protected readonly globals = inject(GlobalService);
  private readonly change = inject(OrganisationChange);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);
  private readonly history = inject(Location);
  private readonly panel = viewChild.required(IonModal);
  private readonly passwordField = viewChild(IonInput);

  protected readonly orgList = organisationsOf(inject(Router).currentNavigation()?.extras.state);
  private readonly current = this.orgList.find(({ checked }) => checked);
  /** The marked entry: the organisation in use, or the one that the user is about to enter. */
  protected readonly selectedorg = signal(this.current);
  protected readonly showPassword = signal(false);
  protected readonly pass = signal('');

  constructor() {
    inTrail();
  }

  /** Asks for the password of an organisation. */
  protected radioGroupChange(entry: OrganisationChoice): void {
    if (entry === this.current) return;
    this.selectedorg.set(entry);
    this.showPassword.set(true);
  }

  /** Gives up the choice. */
  protected resetOrg(): void {
    this.showPassword.set(false);
    this.pass.set('');
    this.selectedorg.set(this.current);
  }

  protected focusPassword(): void {
    void this.passwordField()?.setFocus();
  }

  /** Enters the chosen organisation. After a refusal the panel stays with what was typed. */
  protected readonly submit = oneAtATime(async () => {
    const organisation = this.selectedorg();
    if (!organisation) return;
    if (!this.pass())
      return this.alerts.showError(this.translation.translate('txt_PleaseEnterPassword'));
    void this.loading.showLoading();
    const refusal = await this.change.to(organisation, this.pass());
    void this.loading.hideLoading();
    if (refusal !== undefined) return this.alerts.showError(refusal);
    await this.panel().dismiss();
    // As the root: the pages that lie below show the old organisation's data.
    await this.navigation.navigateRoot(RoutePaths.SETTINGS, { replaceUrl: true });
  });

  protected navigateBack(): void {
    this.history.back();
  }
}

function organisationsOf(state: unknown): readonly OrganisationChoice[] {
  return (state as { data?: { orgList?: OrganisationChoice[] } } | undefined)?.data?.orgList ?? [];
}
