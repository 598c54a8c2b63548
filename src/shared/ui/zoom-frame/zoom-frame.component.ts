import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';

/** A map or plan in the page, with a button in its corner that enlarges it. */
@Component({
  selector: 'app-zoom-frame',
  template: `
    <div class="ground"><ng-content /></div>
    <button
      type="button"
      [class.whole]="whole()"
      [attr.aria-label]="label()"
      (click)="opened.emit()"
    >
      <i class="owicon-fullscreen" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './zoom-frame.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZoomFrameComponent {
  /** What the button opens. */
  readonly label = input.required<string>();
  /** A tap anywhere opens it. */
  readonly whole = input(false, { transform: booleanAttribute });
  readonly opened = output();
}
