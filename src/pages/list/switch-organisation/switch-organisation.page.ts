import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModal } from '@ionic/angular/ion-modal';
import { NavController } from '@ionic/angular/nav-controller';
import { RoutePaths } from '#core/constants/route-paths';
import { NotificationService } from '#core/feedback/notification.service';
import type { OrgOption } from '#core/models/org-option';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { type OrganisationChoice, organisationLink } from '#domain/session/account-links';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';
import { OrganisationChange } from './organisation-change';

/** Lets a user of several organisations move to another one, with the password. */
@Component({
  selector: 'app-switch-organisation',
  imports: [PAGE_FRAME, IonButton, IonInput, IonModal],
  templateUrl: './switch-organisation.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './switch-organisation.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwitchOrganisationPage {
  protected readonly globals = inject(GlobalService);
  private readonly change = inject(OrganisationChange);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);
  private readonly navigator = pageNavigator();
  private readonly panel = viewChild.required(IonModal);
  private readonly passwordField = viewChild(IonInput);

  protected readonly orgList = pageState(organisationLink)()?.orgList ?? [];
  private readonly current = this.orgList.find(({ checked }) => checked);
  /** The marked entry: the organisation in use, or the one that the user is about to enter. */
  protected readonly selectedorg = signal(this.current);
  protected readonly showPassword = signal(false);
  protected readonly pass = signal('');

  private readonly enter = send(
    (organisation: OrgOption) => this.change.to(organisation, this.pass()),
    {
      onReply: (refusal) =>
        refusal === undefined ? this.startAnew() : this.alerts.showError(refusal),
    },
  );

  constructor() {
    addBreadcrumb();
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
  protected async submit(): Promise<void> {
    const organisation = this.selectedorg();
    if (!organisation) return;
    if (!this.pass())
      return this.alerts.showError(this.translation.translate('txt_PleaseEnterPassword'));
    await this.enter(organisation);
  }

  private async startAnew(): Promise<void> {
    await this.panel().dismiss();
    const next = this.globals.owesSecondFactor ? RoutePaths.LOGIN : RoutePaths.SETTINGS;
    // As the root: the pages below show the old organisation's data.
    await this.navigation.navigateRoot(next, { replaceUrl: true });
  }

  protected navigateBack(): void {
    this.navigator.back();
  }
}
