import { computed, DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { LayoutConstant } from '#core/constants/layout';

/** The size of the window, in CSS pixels. */
@Injectable({ providedIn: 'root' })
export class Viewport {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly size = signal(this.measure(), {
    equal: (a, b) => a.width === b.width && a.height === b.height,
  });

  readonly width = computed(() => this.size().width);
  readonly height = computed(() => this.size().height);
  /** Wide enough for the layout with the side bar. */
  readonly isDesktop = computed(() => this.width() >= LayoutConstant.DESKTOP_SIZE);

  constructor() {
    this.window.addEventListener('resize', () => this.size.set(this.measure()));
  }

  private measure() {
    return { width: this.window.innerWidth, height: this.window.innerHeight };
  }
}
