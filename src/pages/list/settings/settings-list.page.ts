import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { WayOut } from '../../../domain/session/way-out';
import { ZeroStateActionType } from '../../../core/constants/dashboard-codes';
import { ListType } from '../../../core/constants/list-codes';
import { RoutePaths } from '../../../core/constants/route-paths';
import { StorageKeys } from '../../../core/constants/storage-keys';
import { NotificationService } from '../../../core/feedback/notification.service';
import { sameId } from '../../../core/functions/ids';
import type { LanguageEntry } from '../../../core/models/locale-settings';
import type { ListSearchResult } from '../../../core/models/selection-item';
import type { NotificationSettings } from '../../../core/models/user-record';
import { GlobalService } from '../../../core/state/global.service';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { UiUtilService } from '../../../core/utility/ui-util.service';
import { ListSearchComponent } from '../../../shared/pickers/list-search/list-search.component';
import { inTrail } from '../../../shared/services/page/trail';
import { NvZeroStateComponent } from '../../../shared/ui/zero-state/zero-state.component';
import { isGroup } from '../../../shared/pickers/list-search/tick-tree';
import { PushSettings } from './push-settings';

const accountPages = [
  { path: RoutePaths.PROFILE, title: 'lbl_MyProfile' },
  { path: RoutePaths.CHANGE_PASSWORD, title: 'lbl_ChangePassword' },
  { path: RoutePaths.EMAIL_SIGNATURE, title: 'lbl_EmailSignature' },
];

const alerts = { field: 'DisableAlerts', name: 'lbl_Alerts' } as const;
const announcements = { field: 'DisableAnnouncements', name: 'lbl_Announcements' } as const;

/** The user's account: organisation, profile, push notices, language, and the way out. */
@Component({
  selector: 'app-list',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonMenuButton,
    IonTitle,
    IonToggle,
    IonToolbar,
    NvZeroStateComponent,
    TranslatePipe,
  ],
  templateUrl: './settings-list.page.html',
  styleUrls: ['../account-page.scss', './settings-list.page.scss'],
  providers: [PushSettings],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SettingsListPage {
  protected readonly globals = inject(GlobalService);
  protected readonly push = inject(PushSettings);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly ui = inject(UiUtilService);
  private readonly navigation = inject(NavController);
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

  /** No notices come at all, so there are no projects to choose. */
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
  protected readonly paths = RoutePaths;
  protected readonly readAgain = computed(() => ({
    body: this.translation.translate('lbl_ErrorProcessingRequest'),
    actionType: ZeroStateActionType.BUTTON,
    actionText: this.translation.translate('btn_Reload'),
    actionIcon: 'owicon-change',
  }));

  constructor() {
    inTrail('lbl_Settings');
  }

  /** The pages that open from here change what this one shows. */
  protected async ionViewWillEnter(): Promise<void> {
    void this.push.getPropertyData();
    this.languages.set((await this.globals.dbget(StorageKeys.Language)) ?? []);
  }

  /** Opens a page and hands it a value. */
  protected routeto(path: string, data?: object): void {
    void this.navigation.navigateForward(path, { state: { data } });
  }

  /** Lets the user choose the projects whose notices come by push. */
  protected openSelectProject(settings: NotificationSettings): Promise<void> {
    const data = this.push.projectList();
    const inputs = {
      data,
      type: data.some(isGroup) ? ListType.MULTI_GROUP : ListType.MULTI,
      title: this.translation.translate('lbl_ProjectsPushNotifications'),
      apiData: settings,
    };
    return this.ui.openModal<ListSearchResult<unknown>>(ListSearchComponent, inputs, (result) => {
      if (result.data?.data) void this.push.getPropertyData();
    });
  }

  /** Signs the user out, when that is meant. */
  protected logout(): Promise<void> {
    const [header, question] = ['lbl_Account', 'txt_Account'].map((key) =>
      this.translation.translate(key),
    );
    return this.alerts.ConfirmAsync(header, question!, () => this.wayOut.signOut());
  }
}
