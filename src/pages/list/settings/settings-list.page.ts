import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ListType } from '#core/constants/list-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { Modals } from '#core/modals/modals';
import type { LanguageEntry } from '#core/models/locale-settings';
import type { NotificationSettings } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import {
  changePasswordLink,
  emailSignatureLink,
  languageLink,
  organisationLink,
  profileLink,
} from '#domain/session/account-links';
import { WayOut } from '#domain/session/way-out';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { ListSearchComponent } from '#shared/pickers/list-search/list-search.component';
import { isGroup } from '#shared/pickers/list-search/tick-tree';
import { PushSettings } from './push-settings';

const accountPages = [
  { link: profileLink, title: 'lbl_MyProfile' },
  { link: changePasswordLink, title: 'lbl_ChangePassword' },
  { link: emailSignatureLink, title: 'lbl_EmailSignature' },
];

const alerts = { field: 'DisableAlerts', name: 'lbl_Alerts' } as const;
const announcements = { field: 'DisableAnnouncements', name: 'lbl_Announcements' } as const;

/** The user's account: organisation, profile, push notices, language, and signing out. */
@Component({
  selector: 'app-list',
  imports: [PAGE_FRAME, IonButton, IonButtons, IonMenuButton, IonToggle, LoadFailureComponent],
  templateUrl: './settings-list.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './settings-list.page.scss'],
  providers: [PushSettings],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SettingsListPage {
  protected readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  protected readonly push = inject(PushSettings);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly modals = inject(Modals);
  protected readonly navigator = pageNavigator();
  private readonly wayOut = inject(WayOut);

  private readonly languages = signal<readonly LanguageEntry[]>([]);

  protected readonly orgList = computed(() =>
    this.globals.Custom.map((organisation) => ({
      ...organisation,
      checked: organisation.Key === this.globals.User?.OrgName,
    })),
  );
  protected readonly selectedOrg = computed(() => this.orgList().find(({ checked }) => checked));
  protected readonly language = computed(() =>
    this.languages().map((language) => ({
      ...language,
      checked: sameId(language.Id, this.globals.User?.Language),
    })),
  );
  protected readonly selectedLang = computed(() => this.language().find(({ checked }) => checked));

  /** Notices are switched off, so there are no projects to choose. */
  protected readonly isSilent = computed(() => {
    const settings = this.push.notificationData();
    if (!settings) return false;
    return settings.DisableAnnouncements && (settings.DisableAlerts || !this.hasAlerts());
  });
  protected readonly hasAlerts = computed(() => !!this.globals.orgSettings.ShowCRM);

  /** Alerts are about leads. */
  protected readonly noticeKinds = computed(() =>
    this.hasAlerts() ? [alerts, announcements] : [announcements],
  );

  protected readonly accountPages = accountPages;

  constructor() {
    addBreadcrumb('lbl_Settings');
  }

  /** The pages that open from here change what this one shows. */
  protected async ionViewWillEnter(): Promise<void> {
    if (!this.rights.isProspect()) void this.push.getPropertyData();
    this.languages.set(await this.globals.dbget(Stored.languages));
  }

  protected chooseOrganisation(): void {
    void this.navigator.open(organisationLink, { orgList: this.orgList() });
  }

  protected chooseLanguage(): void {
    void this.navigator.open(languageLink, { language: this.language() });
  }

  /** Lets the user choose the projects whose notices are pushed. */
  protected openSelectProject(settings: NotificationSettings): Promise<void> {
    const data = this.push.projectList();
    const inputs = {
      data,
      type: data.some(isGroup) ? ListType.MULTI_GROUP : ListType.MULTI,
      title: this.translation.translate('lbl_ProjectsPushNotifications'),
      apiData: settings,
    };
    return this.modals.open(ListSearchComponent, inputs, (result) => {
      if (result.data?.data) void this.push.getPropertyData();
    });
  }

  /** Signs the user out after a confirmation. */
  protected async logout(): Promise<void> {
    const [header, message] = ['lbl_Account', 'txt_Account'].map(this.translation.translate);
    if (await this.alerts.confirm({ header, message })) await this.wayOut.signOut();
  }
}
