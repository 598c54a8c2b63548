import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ZeroStateActionType } from '../../core/constants/dashboard-codes';
import { ShareKind } from '../../core/constants/share-codes';
import type { MenuOption } from '../../core/models/menu-option';
import { GlobalService } from '../../core/state/global.service';
import { DebounceClickDirective } from '../directives/debounce-click.directive';
import { NvExpandDirective } from '../directives/expand.directive';
import { GreyScaleDirective } from '../directives/grey-scale.directive';
import { RippleEffectDirective } from '../directives/ripple-effect.directive';
import { ScrollHideDirective } from '../directives/scroll-hide.directive';
import { NvScrollStyleDirective } from '../directives/scroll-style.directive';
import { AbsoluteValuePipe } from '../pipes/absolute-value.pipe';
import { LinkPipe } from '../pipes/link.pipe';
import { MenuService } from '../services/menu.service';
import { NvAnchorButtonsComponent } from '../ui/anchor-buttons/anchor-buttons.component';
import { NvAudioComponent } from '../ui/audio/audio.component';
import { NvBackButtonComponent } from '../ui/back-button/back-button.component';
import { NvBreadcrumbComponent } from '../ui/breadcrumb/breadcrumb.component';
import { NvEllipsisMenuComponent } from '../ui/ellipsis-menu/ellipsis-menu.component';
import { InfoMessageComponent } from '../ui/info-message/info-message.component';
import { PopoverComponent } from '../ui/list-popover/popover.component';
import { NvRefresherComponent } from '../ui/refresher/refresher.component';
import { ScrollTopComponent } from '../ui/scroll-top/scroll-top.component';
import { NvSearchbarComponent } from '../ui/searchbar/searchbar.component';
import { NvSegmentComponent } from '../ui/segment/segment.component';
import { NvTabButtonsComponent } from '../ui/tab-buttons/tab-buttons.component';
import { NvWidgetLoadingComponent } from '../ui/widget-loading/widget-loading.component';
import { NvZeroStateComponent } from '../ui/zero-state/zero-state.component';

/** All small widgets on one page, for browser tests and for a look. */
@Component({
  selector: 'app-ui-showcase',
  imports: [
    AbsoluteValuePipe,
    DebounceClickDirective,
    GreyScaleDirective,
    InfoMessageComponent,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LinkPipe,
    NvAnchorButtonsComponent,
    NvAudioComponent,
    NvBackButtonComponent,
    NvBreadcrumbComponent,
    NvEllipsisMenuComponent,
    NvExpandDirective,
    NvRefresherComponent,
    NvScrollStyleDirective,
    NvSearchbarComponent,
    NvSegmentComponent,
    NvTabButtonsComponent,
    NvWidgetLoadingComponent,
    NvZeroStateComponent,
    RippleEffectDirective,
    ScrollHideDirective,
    ScrollTopComponent,
  ],
  templateUrl: './ui.showcase.html',
  styles: `
    section {
      display: grid;
      gap: var(--nv-3);
      margin-top: var(--nv-6);
    }

    .nv-card {
      padding: var(--nv-4);
    }

    .anchor-container {
      margin-inline: calc(-1 * var(--nv-side));
      background: var(--nv-paper);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UiShowcaseComponent {
  private readonly menus = inject(MenuService);

  /** What the last touched widget reported. */
  protected readonly report = signal('');
  protected readonly loading = signal(true);

  protected readonly anchors = [
    { elementId: 'remarks', text: 'Remarks', selected: true },
    { elementId: 'choices', text: 'Choices', count: 3 },
    { elementId: 'players', text: 'Players' },
  ];
  protected readonly tabs = [
    { key: 1, value: 'Projects', prefix: 'Norvale Developments', selected: true },
    { key: 2, value: 'Marketplace' },
  ];
  protected readonly places = [
    { key: 'transport', value: 'Transport', icon: 'owicon-train', selected: true },
    { key: 'school', value: 'Schools', icon: 'owicon-school' },
    { key: 'food', value: 'Restaurants', icon: 'owicon-restaurant' },
    { key: 'shop', value: 'Shopping', icon: 'owicon-shopping' },
    { key: 'health', value: 'Hospitals', icon: 'owicon-hospital' },
    { key: 'worship', value: 'Worship', icon: 'owicon-worship' },
  ];
  protected readonly frequency = {
    label: 'lbl_Frequency',
    data: [
      { name: 'lbl_Daily', value: 0 },
      { name: 'lbl_Weekly', value: 1 },
      { name: 'lbl_Monthly', value: 2 },
    ],
  };
  protected readonly options: MenuOption[] = [
    { value: ShareKind.Email, text: 'E-mail', icon: 'mail-o' },
    { value: ShareKind.WhatsApp, text: 'WhatsApp', icon: 'whatsapp' },
    { value: ShareKind.Download, text: 'Download all pictures' },
    { value: ShareKind.View, text: 'Not available', disable: true },
  ];
  protected readonly empty = {
    titleIcon: 'owicon-street-view',
    title: 'No leads yet',
    body: 'Add your first lead, or check in to be offered new ones.',
    actionType: ZeroStateActionType.BUTTON,
    actionText: 'Add new lead',
  };
  protected readonly emptyWithLink = {
    title: 'Nothing sold this month',
    actionType: ZeroStateActionType.LINK,
    actionText: 'View all months',
  };
  protected readonly call = {
    id: 'call-1',
    url: 'media/recording.mp3',
    title: 'Outbound',
    tag: 'Answered',
    createdBy: 'Mei Tan',
    createdOn: '12 Mar 2027 09:41',
  };

  protected readonly markup = 'Read the <a href="https://example.org">brochure</a>.';

  constructor() {
    const global = inject(GlobalService);
    global.breadCrumbs = ['Projects', 'The Haverley', 'Stack plan'].map((name, index) => ({
      name,
      id: `page-${index}`,
      hide: false,
    }));
    global.lastBreadCrumbVisibleIndex = 2;
  }

  protected async openTaskMenu(event: Event): Promise<void> {
    const action = await this.menus.open<string>(PopoverComponent, { type: 'miltiSelect' }, event);
    this.report.set(action ?? 'nothing chosen');
  }
}
