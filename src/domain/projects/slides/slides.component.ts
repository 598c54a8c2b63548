import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  output,
  signal,
  ViewEncapsulation,
} from '@angular/core';

/** A row of slides, of which one is in view: `<app-slides>` with an element for each. The finger moves them. */
@Component({
  selector: 'app-slides',
  template: '<ng-content />',
  styleUrl: './slides.component.scss',
  host: { class: 'nv-slides' },
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SlidesComponent {
  /** Another slide came into view. */
  readonly slideChanged = output<number>();

  private readonly row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly current = signal(0);
  /** The slide in view, counted from 0. */
  readonly index = this.current.asReadonly();

  constructor() {
    // Not through the template: most scroll events change nothing there.
    this.row.addEventListener('scroll', () => this.follow(), { passive: true });
  }

  /** Brings a slide into view, at once or in a movement. */
  show(index: number, behavior: ScrollBehavior = 'smooth'): void {
    this.row.scrollTo({ left: index * this.step(), behavior });
  }

  private follow(): void {
    const index = Math.round(this.row.scrollLeft / this.step());
    if (index === this.current()) return;
    this.current.set(index);
    this.slideChanged.emit(index);
  }

  /** From one slide to the next, in pixels. */
  private step(): number {
    const [first, second] = this.row.children as HTMLCollectionOf<HTMLElement>;
    return first && second ? second.offsetLeft - first.offsetLeft : this.row.clientWidth || 1;
  }
}
