import { CdkConnectedOverlay, type ConnectedPosition } from '@angular/cdk/overlay';
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, of, Subject, switchMap, timer } from 'rxjs';

/** Milliseconds until the bubble opens, and until it closes after the mouse or the focus has left. */
const SHOW_DELAY = 10;
const HIDE_DELAY = 300;

/** Above the icon; below it where there is no room. */
const POSITIONS: ConnectedPosition[] = [
  { originX: 'center', originY: 'top', overlayX: 'center', overlayY: 'bottom', offsetY: -8 },
  { originX: 'center', originY: 'bottom', overlayX: 'center', overlayY: 'top', offsetY: 8 },
];

/** A help icon behind a heading or label. It shows its text on hover or focus. */
@Component({
  selector: 'app-nv-tooltip',
  imports: [CdkConnectedOverlay],
  template: `
    <button
      #icon
      type="button"
      class="owicon-help"
      [attr.aria-label]="toolTip()"
      (pointerenter)="followPointer($event, true)"
      (pointerleave)="followPointer($event, false)"
      (focus)="show()"
      (blur)="hide()"
      (click)="$event.stopPropagation(); show()"
    ></button>
    <ng-template
      cdkConnectedOverlay
      [cdkConnectedOverlayOrigin]="icon"
      [cdkConnectedOverlayOpen]="isOpen()"
      [cdkConnectedOverlayPositions]="positions"
      [cdkConnectedOverlayPush]="true"
      [cdkConnectedOverlayViewportMargin]="8"
      (overlayOutsideClick)="hide(0)"
      (detach)="hide(0)"
    >
      <!-- Screen readers have the text as the name of the icon. -->
      <p class="bubble" aria-hidden="true" animate.leave="leaving">{{ toolTip() }}</p>
    </ng-template>
  `,
  styleUrl: './tooltip.component.scss',
  // A finger that starts to scroll cancels its pointer; the bubble would stay behind.
  host: { '(document:pointercancel)': 'hide(0)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTooltipComponent {
  /** The help text, translated. */
  readonly toolTip = input<string>();

  private readonly changes = new Subject<{ open: boolean; delay: number }>();

  protected readonly positions = POSITIONS;
  protected readonly isOpen = toSignal(
    this.changes.pipe(
      switchMap(({ open, delay }) => (delay ? timer(delay).pipe(map(() => open)) : of(open))),
    ),
    { initialValue: false },
  );

  protected show(): void {
    this.changes.next({ open: true, delay: SHOW_DELAY });
  }

  protected hide(delay = HIDE_DELAY): void {
    this.changes.next({ open: false, delay });
  }

  /** A finger "leaves" after every tap, so its bubble stays until the next tap elsewhere. */
  protected followPointer({ pointerType }: PointerEvent, isOver: boolean): void {
    if (pointerType === 'touch') return;
    if (isOver) this.show();
    else this.hide();
  }
}
