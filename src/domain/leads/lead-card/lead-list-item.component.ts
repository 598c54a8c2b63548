import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { truncate } from '#core/functions/texts';
import { leadDetailLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Vibration } from '#core/platform/vibration';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { PopoverComponent } from '#shared/ui/list-popover/popover.component';
import { onLongPress } from '#shared/util/long-press';
import type { LeadActionKind } from '../actions/lead-actions';
import { AssignmentCode, hasTag, type Lead } from '../lead';
import { StageLabelComponent } from '../stage-label.component';
import { StatusChipComponent } from '../status-chip.component';

/** A card was ticked or unticked. */
export interface LeadSelection {
  lead: Lead;
  selected: boolean;
}

/** A card's star was tapped, or an entry of its menu chosen. */
export interface LeadCardAction {
  lead: Lead;
  type: LeadActionKind;
}

/** Most characters of a name. */
const NAME_LIMIT = { list: 21, pipeline: 15 } as const;
/** Milliseconds for which a phone shakes when a long press has counted. */
const PRESS_SHAKE = 50;

/** A lead in a list or on the board. A tap opens the lead; the parent carries out everything else. */
@Component({
  selector: 'app-lead-list-item',
  imports: [StageLabelComponent, StatusChipComponent, TranslatePipe],
  templateUrl: './lead-list-item.component.html',
  styleUrl: './lead-list-item.component.scss',
  host: {
    class: 'nv-card nv-list-item',
    '[class.on-board]': 'isOnBoard()',
    '(click)': 'openOrSelect()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadListItemComponent {
  readonly lead = input.required<Lead>();
  /** The board's cards are shorter, and leave the long press to the board. */
  readonly leadtype = input<'list' | 'pipeline'>('list');
  /** Names the lead's agent. */
  readonly showAssignedTo = input(false);
  /** A long press starts a selection. */
  readonly selectable = input(true);
  /** Leads are being selected: a tap only ticks or unticks. */
  readonly selectMultiple = input(false);
  readonly selected = input(false);
  readonly selectedlead = output<LeadSelection>();
  readonly updateAction = output<LeadCardAction>();

  private readonly globals = inject(GlobalService);
  private readonly navigator = inject(PageNavigator);
  private readonly menus = inject(MenuService);
  private readonly vibration = inject(Vibration);

  protected readonly AssignmentCode = AssignmentCode;
  protected readonly hasMenu = inject(Rights).hasLeadMenu;
  protected readonly favourite = this.globals.CrmSettings.Favourite;
  protected readonly isOnBoard = computed(() => this.leadtype() === 'pipeline');
  protected readonly isFavourite = computed(() => hasTag(this.lead(), this.favourite?.Id));
  /** In lower case, since the style sheet gives each word its capital. */
  protected readonly name = computed(() =>
    truncate(this.lead().Name?.toLowerCase() ?? '', NAME_LIMIT[this.leadtype()]),
  );
  protected readonly project = computed(() => {
    const { PropertyName, SubPropertyName } = this.lead();
    return [PropertyName, !this.isOnBoard() && SubPropertyName].filter(Boolean).join(' - ');
  });
  protected readonly isOverdue = computed(() =>
    this.lead().NextActivity?.DueIcon?.includes('owicon-warning'),
  );

  constructor() {
    onLongPress(
      () => this.selectable() && !this.isOnBoard() && !this.selectMultiple(),
      () => this.startSelection(),
    );
  }

  protected openOrSelect(): void {
    const lead = this.lead();
    if (this.selectMultiple()) this.selectedlead.emit({ lead, selected: !this.selected() });
    else void this.navigator.open(leadDetailLink.at({ id: lead.Id }));
  }

  protected favUpdate(event: Event): void {
    event.stopPropagation();
    this.updateAction.emit({ lead: this.lead(), type: 'fav' });
  }

  protected async openDropdown(event: Event): Promise<void> {
    event.stopPropagation();
    const menu = { type: 'leadSelect' };
    const type = await this.menus.open<LeadActionKind>(PopoverComponent, menu, event);
    if (type) this.updateAction.emit({ lead: this.lead(), type });
  }

  private startSelection(): void {
    void this.vibration.vibrate(PRESS_SHAKE);
    this.selectedlead.emit({ lead: this.lead(), selected: true });
  }
}
