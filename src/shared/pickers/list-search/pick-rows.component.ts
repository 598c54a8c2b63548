import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
} from '@angular/cdk/scrolling';
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import type { SelectionItem } from '#core/models/selection-item';
import { NvScrollStyleDirective } from '#shared/directives/scroll-style.directive';
import { isGroup, type TickTree } from './tick-tree';

/** Height of a row, in rem; two lines of text fit. */
const ROW_HEIGHT = 3.25;

let lists = 0;

/**
 * The rows of a pick list, of which only those in view are in the page. The list keeps the focus itself and names the
 * row that the arrow keys have reached, since a row may be removed once it has been scrolled away.
 */
@Component({
  selector: 'app-pick-rows',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    NvScrollStyleDirective,
  ],
  templateUrl: './pick-rows.component.html',
  styleUrl: './pick-rows.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickRowsComponent {
  readonly entries = input.required<readonly SelectionItem[]>();
  readonly ticks = input.required<TickTree>();
  /** Rows have check boxes instead of radio buttons. */
  readonly several = input(false);
  /** Entries are listed under their groups. */
  readonly grouped = input(false);
  /** What the list offers, for screen readers. */
  readonly label = input.required<string>();
  readonly picked = output<SelectionItem>();

  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);
  protected readonly rowHeight = ROW_HEIGHT * rootFontSize();
  protected readonly id = `pick-list-${lists++}`;
  /** The row that the arrow keys have reached: first the chosen one, after a search the first match. */
  protected readonly active = linkedSignal<readonly SelectionItem[], number>({
    source: this.entries,
    computation: (entries, before) =>
      before || this.several()
        ? 0
        : Math.max(
            0,
            entries.findIndex(({ checked }) => checked),
          ),
  });
  /** The rows that are in the page. */
  private readonly rendered = signal({ start: 0, end: 0 });
  /** Id of the active row; null while it is scrolled out of the page. */
  protected readonly activeId = computed(() => {
    const { start, end } = this.rendered();
    return start <= this.active() && this.active() < end ? `${this.id}-${this.active()}` : null;
  });

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      this.rendered.set(this.viewport().getRenderedRange());
      this.viewport().renderedRangeStream.subscribe((range) => this.rendered.set(range));
      const resized = new ResizeObserver(() => this.fit());
      resized.observe(this.viewport().elementRef.nativeElement);
      destroyed.onDestroy(() => resized.disconnect());
    });
    afterRenderEffect(() => {
      this.entries();
      untracked(() => this.reveal());
    });
  }

  focus(): void {
    this.viewport().elementRef.nativeElement.focus();
  }

  protected isHeading(entry: SelectionItem): boolean {
    return this.grouped() && isGroup(entry);
  }

  protected pickTapped(event: Event): void {
    const row = (event.target as Element).closest<HTMLElement>('[data-index]');
    if (row) this.pick(Number(row.dataset['index']));
  }

  protected pick(index: number): void {
    this.active.set(index);
    const entry = this.entries()[index];
    if (entry) this.picked.emit(entry);
  }

  protected useKey(event: KeyboardEvent): void {
    const isPick = event.key === 'Enter' || event.key === ' ';
    const target = isPick ? this.active() : this.reachedBy(event.key);
    if (target === undefined) return;
    event.preventDefault();
    if (isPick) return this.pick(target);
    this.active.set(Math.min(Math.max(target, 0), this.entries().length - 1));
    this.reveal();
  }

  private reachedBy(key: string): number | undefined {
    const page = Math.floor(this.viewport().getViewportSize() / this.rowHeight);
    const rows: Partial<Record<string, number>> = {
      ArrowDown: this.active() + 1,
      ArrowUp: this.active() - 1,
      PageDown: this.active() + page,
      PageUp: this.active() - page,
      Home: 0,
      End: this.entries().length,
    };
    return rows[key];
  }

  /** Brings the active row into view. */
  private reveal(): void {
    const top = this.active() * this.rowHeight;
    const height = this.viewport().getViewportSize();
    if (!height) return;
    const seen = this.viewport().measureScrollOffset();
    if (top < seen || top + this.rowHeight > seen + height)
      this.viewport().scrollToOffset(Math.max(0, top - height / 2));
  }

  /** The list has no height before its modal shows, and less of it when a keyboard comes up. */
  private fit(): void {
    const isFirst = !this.viewport().getViewportSize();
    this.viewport().checkViewportSize();
    if (isFirst) this.reveal();
  }
}

function rootFontSize(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize) || 16;
}
