import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  model,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { type DrawerPosition, restingPosition } from './drawer-position';

/** Pixels that a finger may slip during a tap. */
const TAP_SLOP = 6;

/**
 * A panel at the bottom edge of its positioned parent, which a finger drags up and its handle opens and shuts. Content
 * with `drawerHead`, such as a title or tabs, stays in view on phones; the rest is visible when it is open.
 */
@Component({
  selector: 'app-drawer',
  imports: [TranslatePipe],
  templateUrl: './drawer.component.html',
  styleUrl: './drawer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DrawerComponent {
  /** Where it rests. */
  readonly position = model<DrawerPosition>('bottom');
  /** The handle's text while the drawer is shut, translated; "Expand" when absent. */
  readonly label = input<string>();

  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');
  private readonly body = viewChild.required<ElementRef<HTMLElement>>('body');
  /**
   * Where the finger was put down, and where the panel's top edge was then: in the window, and below its highest
   * position.
   */
  private grip?: { y: number; top: number; offset: number };

  /** Pixels below its highest position, while the panel follows a finger. */
  protected readonly dragOffset = signal<number | undefined>(undefined);
  protected readonly isOpen = computed(() => this.position() !== 'bottom');

  /** Opens it halfway when it is shut. */
  open(): void {
    if (!this.isOpen()) this.toggle();
  }

  protected toggle(): void {
    this.position.set(this.isOpen() ? 'bottom' : 'middle');
  }

  protected startDrag({ touches, target }: TouchEvent): void {
    if (touches.length !== 1 || this.scrollsUnder(target)) return;
    const panel = this.panel().nativeElement;
    const offset = new DOMMatrix(getComputedStyle(panel).transform).f;
    this.grip = { y: touches[0]!.clientY, top: panel.getBoundingClientRect().top, offset };
  }

  protected drag(event: TouchEvent): void {
    if (!this.grip || !event.touches.length) return;
    const travel = event.touches[0]!.clientY - this.grip.y;
    if (this.dragOffset() === undefined && Math.abs(travel) <= TAP_SLOP) return;
    if (event.cancelable) event.preventDefault();
    this.dragOffset.set(Math.max(0, Math.round(this.grip.offset + travel)));
  }

  protected endDrag(): void {
    const [grip, offset] = [this.grip, this.dragOffset()];
    this.grip = undefined;
    if (!grip || offset === undefined) return;
    const travel = offset - grip.offset;
    this.position.update((from) => restingPosition(from, travel, grip.top + travel));
    this.dragOffset.set(undefined);
  }

  /** A finger on a content that is too long scrolls it, and leaves the panel where it is. */
  private scrollsUnder(target: EventTarget | null): boolean {
    const body = this.body().nativeElement;
    return body.contains(target as Node) && body.scrollHeight > body.clientHeight;
  }
}
