import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  output,
} from '@angular/core';
import { InfoMessageType } from '#core/constants/layout';
import { NotificationService } from '#core/feedback/notification.service';
import { sameId } from '#core/functions/ids';
import { Modals } from '#core/modals/modals';
import type { Id } from '#core/models/id';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import type { AvailableUnit } from '../records/interest-records';
import type { UnitSearchModalData } from './unit-search-data';
import { NvUnitInterestSearchComponent } from './unit-search.component';
import type { SlotUnit, UnitSlot, UnitSlots } from './unit-slots';

/** The keys of the title and the text under a full list. */
const warnings = {
  interest: ['mesg_MaxUnitInterestTitle', 'mesg_MaxUnitInterestBody'],
  priority: ['mesg_MaxUnitPriorityTitle', 'mesg_MaxUnitPriorityBody'],
} as const;

/** A form's list of unit slots. A tap on a slot opens the unit search. */
@Component({
  selector: 'app-unit-slots',
  imports: [InfoMessageComponent, TranslatePipe],
  templateUrl: './unit-slots.component.html',
  styleUrl: './unit-slots.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitSlotsComponent {
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly texts = inject(OrganisationTexts);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly slots = input.required<UnitSlots>();
  readonly projectId = input.required<Id>();
  /** "priority" for a ballot's priority list: its slots are options, and show their place in the unit's queue. */
  readonly type = input<'priority'>();
  /** The unit that the form was opened for, or null. Left out, a slot's own unit is the search's current selection. */
  readonly thisUnit = input<Id | null>();
  /** The first slot has a star. */
  readonly required = input(false, { transform: booleanAttribute });
  /** The number of slots that can't be removed. */
  readonly fewest = input(1);
  /** Which texts are shown under a full list; none for no warning. */
  readonly warning = input<keyof typeof warnings | undefined>('interest');
  /** The user has removed a slot. */
  readonly removed = output();

  protected readonly limitWarning = computed((): InfoMessageData | undefined => {
    const kind = this.warning();
    if (!kind || !this.slots().isFull()) return undefined;
    const [title, message] = warnings[kind].map((key) => this.text(key));
    const type = InfoMessageType.WARNING;
    return { type, titleIcon: 'owicon-warning', title, message, marginZero: true };
  });

  protected captionOf(position: number): string | null {
    return this.type() ? `${this.text('lbl_Option')} ${position}` : this.texts.priority(position);
  }

  protected add(): void {
    this.slots().add();
    this.focusLast('.box');
  }

  protected remove(slot: UnitSlot): void {
    this.slots().remove(slot);
    this.removed.emit();
    this.focusLast('.add');
  }

  /** Lets the user search a unit for a slot. */
  protected async choose(slot: UnitSlot): Promise<void> {
    const thisUnit = this.thisUnit();
    const data: UnitSearchModalData = {
      PropertyId: this.projectId(),
      SelectedUnitId: this.slots().chosen(),
      UnitId: thisUnit === undefined ? slot.UnitId : thisUnit,
      type: this.type(),
    };
    try {
      const unit = (await this.modals.ask(NvUnitInterestSearchComponent, { data })).data?.unitItem;
      if (unit) this.slots().fill(slot, this.asSlotUnit(unit));
    } catch {
      await this.alerts.showRequestError();
    }
  }

  /** The search counts the ballots that queue for a unit: this one comes after them. */
  private asSlotUnit({ UnitId, UnitName = '', UnitPriority }: AvailableUnit): SlotUnit {
    const mark = sameId(UnitId, this.thisUnit()) ? `(${this.text('lbl_ThisUnit')})` : '';
    return { UnitId, UnitName: UnitName + mark, UnitPriority: (UnitPriority ?? 0) + 1 };
  }

  /** The tapped button may disappear with the change, and the focus would be lost. */
  private focusLast(selector: string): void {
    const focus = () => {
      const last = Array.from(this.host.querySelectorAll<HTMLElement>(selector)).at(-1);
      last?.focus({ preventScroll: true });
      last?.scrollIntoView({ block: 'nearest' });
    };
    afterNextRender(focus, { injector: this.injector });
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
