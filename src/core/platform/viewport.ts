import { computed, DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { LayoutConstant } from '#core/constants/layout';
import { Device } from './device';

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

  private readonly scale = signal(1);
  /**
   * Two fingers have enlarged the page itself, in the browser of a phone. What fills the window must leave them to the
   * page then, or nobody could make it small again. Some phones show a whole page at a little more than 1.
   */
  readonly isEnlarged = computed(() => this.scale() > 1.05);

  constructor() {
    this.window.addEventListener('resize', () => this.size.set(this.measure()));
    const { visualViewport } = this.window;
    if (!visualViewport || !inject(Device).isMobileWeb) return;
    const readScale = () => this.scale.set(visualViewport.scale);
    readScale(); // a reload keeps it
    visualViewport.addEventListener('resize', readScale);
  }

  private measure() {
    return { width: this.window.innerWidth, height: this.window.innerHeight };
  }
}
