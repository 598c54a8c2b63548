import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ErrorHandler,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';
import { LoadingService } from '#core/feedback/loading.service';
import { sameId } from '#core/functions/ids';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { Id } from '#core/models/id';
import { FilterService } from '#domain/leads/filter.service';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';
import { isCovered } from '#shared/page/while-shown';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';

/** A project in the pager. */
export interface PagerProject {
  Id: Id;
  Name: string;
}

/** Steps through a list of projects, and offers all the user's projects in a picker. */
@Component({
  selector: 'app-nv-pager',
  imports: [RippleEffectDirective],
  templateUrl: './pager.component.html',
  styleUrl: './pager.component.scss',
  host: { '[class]': 'look()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvPagerComponent {
  private readonly filters = inject(FilterService);
  private readonly loading = inject(LoadingService);
  private readonly pickList = inject(PickListService);
  private readonly errors = inject(ErrorHandler);
  private readonly life = inject(DestroyRef);
  private readonly covered = isCovered();

  /** Each new list resets the pager to its first project, which is emitted. */
  readonly data = input<readonly PagerProject[] | null | undefined>([]);
  /** The project to show; showing it emits nothing. */
  readonly selected = input<PagerProject | null>();
  /** A card, a bar from edge to edge, or plain text without a background. */
  readonly look = input<'card' | 'bar' | 'plain'>('card');
  /** Emits also when the same project is chosen again. */
  readonly selectionChanged = output<PagerProject>();

  protected readonly projects = computed(() => this.data() ?? []);
  protected readonly selectedItem = linkedSignal(this.selected);
  /** -1 for a project that was picked outside the list. */
  protected readonly currentIndex = computed(() =>
    this.projects().findIndex(({ Id }) => sameId(Id, this.selectedItem()?.Id)),
  );

  constructor() {
    effect(() => {
      const [first] = this.projects();
      untracked(() => this.select(first));
    });
  }

  protected onLeft(): void {
    this.select(this.projects().at(Math.max(this.currentIndex(), 0) - 1));
  }

  protected onRight(): void {
    this.select(this.projects()[(this.currentIndex() + 1) % this.projects().length]);
  }

  protected readonly openProjectFilter = oneAtATime(async () => {
    const projects = await this.loading
      .whileReading(this.filters.allProjects(), this.life)
      .catch((error: unknown) => this.errors.handleError(error));
    if (!projects || this.covered()) return;
    const shown = this.selectedItem()?.Id;
    const choice = await this.pickList.pickOne(
      projects.map(({ Id, Name }) => ({ value: Id, text: Name, checked: sameId(Id, shown) })),
    );
    if (choice) this.select({ Id: choice.value, Name: choice.text });
  });

  private select(project: PagerProject | undefined): void {
    if (!project || this.life.destroyed) return;
    this.selectedItem.set(project);
    this.selectionChanged.emit(project);
  }
}
