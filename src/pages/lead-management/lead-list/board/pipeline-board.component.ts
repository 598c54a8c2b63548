import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Id } from '#core/models/id';
import { Vibration } from '#core/platform/vibration';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { Lead } from '#domain/leads/lead';
import {
  type LeadCardAction,
  LeadListItemComponent,
} from '#domain/leads/lead-card/lead-list-item.component';
import { StageLabelComponent } from '#domain/leads/stage-label.component';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { BoardDrag } from './board-drag';
import { DragGhost } from './drag-ghost';
import type { Point } from './hot-spots';
import { LaneCardsDirective } from './lane-cards.directive';
import { followTouches } from './lane-touches';
import { PipelineBoard } from './pipeline-board';

/** A lane that is scrolled by fewer pixels counts as being at its top. */
const AT_TOP = 8;

/** A card as it was when the finger touched it. */
interface Swimmer {
  lead: Lead;
  element: HTMLElement;
  lane: number;
}

/** The lanes with their cards, which can be dragged from one to the next or onto the lost-lead area. */
@Component({
  selector: 'app-pipeline-board',
  imports: [
    LaneCardsDirective,
    LeadListItemComponent,
    LoadFailureComponent,
    MoreCardsComponent,
    StageLabelComponent,
    TranslatePipe,
  ],
  templateUrl: './pipeline-board.component.html',
  styleUrl: './pipeline-board.component.scss',
  host: { '[class.wide]': 'board.isDesktop()', '[class.dragging]': 'drag.swimmer()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PipelineBoardComponent {
  readonly showAssignedTo = input(true);
  /** A card's star or menu was used. */
  readonly updateAction = output<LeadCardAction>();
  /** A card was dropped on the lane of a stage. */
  readonly dropped = output<{ lead: Lead; stageId: Id }>();
  /** A card was dropped on the lost-lead area. */
  readonly lost = output<Lead>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly vibration = inject(Vibration);
  private readonly mayMoveLeads = inject(Rights).mayEditLeads;
  private readonly ghost = new DragGhost();

  protected readonly board = inject(PipelineBoard);
  protected readonly drag = new BoardDrag<Swimmer>(
    {
      lane: this.board.lane,
      lift: (card, at) => this.lift(card, at),
      carry: (to) => this.ghost.moveTo(to),
      changeLane: (direction) => this.changeLane(direction),
      drop: ({ lead }, lane) => this.drop(lead, lane),
      lose: ({ lead }) => this.lost.emit(lead),
      showHeader: (show) => this.board.showHeader.set(show),
    },
    this.board.hotSpots,
  );
  /** A lane is 42 px narrower than the board and 16 px from the next; after the first, its neighbour shows a little. */
  protected readonly scrollPos = computed(() => {
    const lane = this.board.isDesktop() ? 0 : this.board.lane();
    return `translate3d(calc(${lane ? 16 : 0}px - ${lane} * (100% - 26px)), 0, 0)`;
  });

  /** Ends a drag without sending anything. */
  readonly cancelTouch = followTouches(
    this.host,
    this.drag,
    (target) => this.getSwimmer(target),
    () => this.touchEnded(),
  );

  constructor() {
    this.host.addEventListener('scroll', ({ target }) => this.laneScrolled(target as Element), {
      capture: true, // scrolling doesn't bubble
    });
    this.board.firstLaneIsDue
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.drag.isFingerDown || this.board.changeLane(0));
    this.board.reloaded.pipe(takeUntilDestroyed()).subscribe(() => this.scrollLanesToTop());
    inject(DestroyRef).onDestroy(this.cancelTouch);
  }

  /** The keyboard has reached a lane, which may be out of view. */
  protected follow(lane: number, { target }: FocusEvent): void {
    if ((target as Element).matches(':focus-visible')) this.board.changeLane(lane);
  }

  private getSwimmer(target: Element): Swimmer | undefined {
    if (!this.mayMoveLeads()) return undefined;
    const element = target.closest<HTMLElement>('.swimmer');
    const lane = Number(element?.dataset['lane']);
    const { Key, Leads } = this.board.lanes()[lane] ?? {};
    const lead = Leads?.[Number(element?.dataset['position'])];
    // The lane tells the stage: a card's record may not.
    return element && lead ? { lead: { ...lead, StageId: Key }, element, lane } : undefined;
  }

  private lift({ element, lane }: Swimmer, at: Point): void {
    void this.vibration.vibrate(1);
    this.ghost.show(element, at);
    // Where all lanes are in view, paging starts at the card's own.
    if (this.board.isDesktop()) this.board.changeLane(lane);
  }

  private changeLane(direction: 'left' | 'right'): void {
    const isWide = this.board.isDesktop();
    if (isWide && !this.drag.swimmer()) return; // the browser scrolls the row
    this.board.changeLane(direction);
    if (isWide) this.cardsInView()?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  private drop(lead: Lead, lane: number): void {
    const stageId = this.board.lanes()[lane]?.Key;
    if (stageId !== undefined) this.dropped.emit({ lead, stageId });
  }

  private scrollLanesToTop(): void {
    for (const cards of this.host.querySelectorAll('.cards')) cards.scrollTop = 0;
  }

  private laneScrolled(cards: Element): void {
    this.drag.laneScrolled();
    this.showQuickFilterAtTopOf(cards);
  }

  private touchEnded(): void {
    this.ghost.remove();
    this.showQuickFilterAtTopOf(this.cardsInView());
  }

  private showQuickFilterAtTopOf(cards: Element | undefined): void {
    this.board.showQuickFilter.set(this.board.isDesktop() || (cards?.scrollTop ?? 0) < AT_TOP);
  }

  private cardsInView(): Element | undefined {
    return this.host.querySelectorAll('.cards')[this.board.lane()];
  }
}
