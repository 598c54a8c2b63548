import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  type OnInit,
  output,
  runInInjectionContext,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonFooter } from '@ionic/angular/ion-footer';
import { merge } from 'rxjs';
import { InfoMessageType } from '#core/constants/layout';
import { CommunicationService } from '#core/events/communication.service';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslationService } from '#core/translation/translation.service';
import { BallotService } from '#domain/ballots/ballot.service';
import { PriceDisclaimerComponent } from '#domain/units/price-disclaimer.component';
import { UnitTagsComponent } from '#domain/units/unit-tags.component';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { reloadOnChange } from '#shared/page/while-shown';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import { NvRadioTabComponent, type RadioTabItem } from '#shared/ui/radio-tab/radio-tab.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { BookingEntry } from './booking-entry';
import { UnitFooterComponent } from './footer/unit-footer.component';
import { HoldPanelComponent } from './hold/hold-panel.component';
import { UnitHold } from './hold/unit-hold';
import { InformationTabComponent } from './information/information-tab.component';
import { ShownUnit } from './shown-unit';
import { InterestTabComponent } from './tabs/interest-tab.component';
import { PriorityTabComponent } from './tabs/priority-tab.component';
import { UnitInterests } from './tabs/unit-interests';
import { UnitPriorities } from './tabs/unit-priorities';
import { UnitMenu } from './unit-menu';
import { UnitSharing } from './unit-sharing';

type Tab = 'Information' | 'InterestList' | 'UnitPriority';

/** One unit: its status, prices and details, and who wants it. A page of its own, or a panel beside the towers. */
@Component({
  selector: 'app-unit-details',
  imports: [
    PAGE_FRAME,
    HoldPanelComponent,
    InfoMessageComponent,
    InformationTabComponent,
    InterestTabComponent,
    IonFooter,
    LoadFailureComponent,
    NvEllipsisMenuComponent,
    NvRadioTabComponent,
    NvScrollStyleDirective,
    PriceDisclaimerComponent,
    PriorityTabComponent,
    ScrollTopComponent,
    UnitFooterComponent,
    UnitTagsComponent,
  ],
  providers: [
    BookingEntry,
    ShownUnit,
    UnitHold,
    UnitInterests,
    UnitMenu,
    UnitPriorities,
    UnitSharing,
  ],
  templateUrl: './unit-details.page.html',
  styleUrl: './unit-details.page.scss',
  host: { '[class.panel]': 'asComponent()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitDetailsPage implements OnInit {
  /** It is a panel of another page, which names the unit by the inputs. They are read once. */
  readonly asComponent = input(false);
  /** The panel's page fills the screen; the menu is left out. */
  readonly fullscreen = input(false);
  readonly unitIdInput = input<Id>();
  readonly propertyIdInput = input<Id>();
  /** The user closes the panel. */
  readonly componentClose = output();

  private readonly route = inject(ActivatedRoute);
  private readonly injector = inject(Injector);
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly priorities = inject(UnitPriorities);

  protected readonly isProspect = inject(Rights).isProspect;
  protected readonly shown = inject(ShownUnit);
  protected readonly menu = inject(UnitMenu);
  protected readonly interests = inject(UnitInterests);
  protected readonly displaySegment = signal<Tab>('Information');
  protected readonly isReservationEnabled =
    this.isProspect() && !!this.globals.orgSettings.AllowReservationProspect;

  /** A panel has no room for icons. */
  protected readonly ellipsisItems = computed(() => {
    if (!this.shown.isLoaded() || this.fullscreen()) return [];
    const entries = this.menu.entries();
    return this.asComponent() ? entries.map(({ value, text }) => ({ value, text })) : entries;
  });
  protected readonly otherPeopleInterest = computed((): InfoMessageData | undefined => {
    const title = this.shown.unit().OtherInterestInfo;
    if (!title || this.isProspect()) return undefined;
    return { title, type: InfoMessageType.INFO, titleIcon: 'owicon-info', marginZero: true };
  });
  protected readonly tabData = computed(() => {
    const { DisableInterest, BallotConfigJson } = this.shown.project();
    const tabs = [this.tab('Information', 'lbl_InformationTab')];
    if (!DisableInterest)
      tabs.push(
        this.tab('InterestList', 'lbl_UnitInterest', this.shown.unit().NumberOfUnitInterest || 0),
      );
    if (BallotConfigJson?.EnableUnitPriority)
      tabs.push(this.tab('UnitPriority', 'lbl_Priority', this.priorities.count()));
    return tabs;
  });
  protected readonly showsAddButton = computed(
    () => this.displaySegment() === 'InterestList' && this.shown.rules().allowToAddUnitInterest,
  );
  /** In a panel, header, content and footer are no landmarks. Set late, since Ionic writes its own roles at first. */
  protected readonly partRole = computed(() =>
    this.asComponent() && this.shown.isLoaded() ? 'none' : null,
  );

  constructor() {
    const events = inject(CommunicationService);
    const interests = events.onInterestChanged();
    const ballots = inject(BallotService).onRefreshBallots();
    reloadOnChange(interests, () => this.shown.getUnitDetails());
    reloadOnChange(
      merge(interests, ballots, events.onBookingChanged(), events.onLeadsChanged()),
      () => this.loadList(),
    );
  }

  ngOnInit(): void {
    const params = this.route.snapshot.paramMap;
    const propertyId = this.asComponent() ? this.propertyIdInput() : params.get('id');
    const unitId = this.asComponent() ? this.unitIdInput() : params.get('unitid');
    if (!this.asComponent())
      runInInjectionContext(this.injector, () =>
        addBreadcrumb('lbl_UnitDetails', () => this.shown.name()),
      );
    if (propertyId && unitId) void this.shown.open(propertyId, unitId);
  }

  /** A list is loaded each time that its tab is chosen, so the others needn't follow changes. */
  protected onTabChanged({ key }: RadioTabItem<Tab>): void {
    this.displaySegment.set(key);
    this.loadList();
  }

  /** Loads the buyers of the selected tab. */
  private loadList(): void {
    const tab = this.displaySegment();
    if (tab === 'InterestList') this.interests.loadUnitInterestList();
    if (tab === 'UnitPriority') this.priorities.loadUnitPriority();
  }

  private tab(key: Tab, label: string, count?: number): RadioTabItem<Tab> {
    const text = this.translation.translate(label);
    const value = count === undefined ? text : `${text} (${count})`;
    return { key, value, selected: key === this.displaySegment() };
  }
}
