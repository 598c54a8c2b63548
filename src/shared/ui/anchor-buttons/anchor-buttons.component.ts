import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { IonContent } from '@ionic/angular/ion-content';
import type { AnchorButton } from '#core/models/anchor-button';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { elementOf } from '#shared/util/ionic-element';
import { scrollsOf } from '#shared/util/scroll-stream';

/** From this position on the row sticks to the top. */
const STICKY_FROM = 60;
/** The space above a section, for the row. */
const ROW_HEIGHT = 100;

/**
 * Tabs that scroll to the sections of a long page; above them, the remaining time of the unit's hold. Put it into an
 * element of class `anchor-container`, which sticks to the top while scrolling.
 */
@Component({
  selector: 'app-nv-anchor-buttons',
  imports: [TranslatePipe],
  templateUrl: './anchor-buttons.component.html',
  styleUrl: './anchor-buttons.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvAnchorButtonsComponent {
  readonly data = input<readonly AnchorButton[]>([]);
  /** The page's <ion-content>. */
  readonly scrollContent = input<IonContent>();
  /** Only marks tabs; the content stays as it is. */
  readonly disableScroll = input(false, { transform: booleanAttribute });
  /** Time left, such as "4m 30s"; empty: the unit isn't on hold. */
  readonly bookingHoldTimeDisplay = input('');
  /** The time is nearly up. */
  readonly showTimeOutAnimation = input(false);
  readonly changed = output<AnchorButton>();

  private readonly destroyRef = inject(DestroyRef);
  /** New texts or more sections leave the chosen tab as it is. */
  private readonly current = linkedSignal<readonly AnchorButton[], string | undefined>({
    source: this.data,
    computation: (anchors, last) =>
      anchors.some(({ elementId }) => elementId === last?.value)
        ? last?.value
        : anchors.find(({ selected }) => selected)?.elementId,
  });

  constructor() {
    afterNextRender(() => this.watchContent());
  }

  onClick(anchor: AnchorButton): void {
    // Also to the section of the current tab: the reader may have scrolled away from it.
    void this.scrollTo(anchor.elementId);
    if (this.isCurrent(anchor)) return;
    this.current.set(anchor.elementId);
    this.changed.emit({ ...anchor, selected: true });
  }

  protected isCurrent(anchor: AnchorButton): boolean {
    return anchor.elementId === this.current();
  }

  private get content(): IonContent | undefined {
    return this.disableScroll() ? undefined : this.scrollContent();
  }

  private watchContent(): void {
    const content = this.content;
    if (!content) return;
    scrollsOf(content)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(({ scrollTop }) =>
        elementOf(content).classList.toggle('sticky-anchor-buttons', scrollTop >= STICKY_FROM),
      );
  }

  private async scrollTo(id: string): Promise<void> {
    const content = this.content;
    // Only in its own content: stacked pages have the same section ids.
    const section = content && elementOf(content).querySelector(`[id="${id}"]`);
    if (!content || !section) return;
    const area = await content.getScrollElement();
    const distance = section.getBoundingClientRect().top - area.getBoundingClientRect().top;
    await content.scrollToPoint(null, area.scrollTop + distance - ROW_HEIGHT, 600);
  }
}
