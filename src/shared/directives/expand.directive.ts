import {
  afterRenderEffect,
  Directive,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { TranslationService } from '#core/translation/translation.service';

/** A section that folds up to its <h3> and opens again at a tap. Taps that belong to its content stop there. */
@Directive({
  selector: '[appNvExpand]',
  host: {
    class: 'expander',
    '[class.expander--expanded]': 'expanded()',
    '[class.expander--collapsed]': '!expanded()',
    '(click)': 'onClick()',
  },
})
export class NvExpandDirective {
  /** Whether the section starts open. */
  readonly appNvExpand = input<unknown>();
  /** The section opens or folds; sent before it does. */
  readonly onExpandToggle = output<{ expanded: boolean }>();

  protected readonly expanded = linkedSignal(() => !!this.appNvExpand());
  private readonly translation = inject(TranslationService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly handle = document.createElement('button');

  constructor() {
    this.handle.type = 'button';
    this.handle.className = 'expander-handle';
    afterRenderEffect(() => this.placeHandle());
  }

  /** Opens or folds the section. */
  onClick(): void {
    const expanded = !this.expanded();
    this.onExpandToggle.emit({ expanded });
    this.expanded.set(expanded);
  }

  /** Lies over the heading, so that the keyboard and screen readers find it. Its tap is the section's. */
  private placeHandle(): void {
    this.handle.ariaLabel = this.translation.translate('lbl_Expand');
    this.handle.ariaExpanded = String(this.expanded());
    if (!this.handle.isConnected) this.host.querySelector('h3')?.append(this.handle);
  }
}
