import { computed, signal } from '@angular/core';

/** A place in the window, in pixels. */
export interface Point {
  x: number;
  y: number;
}

/** The band of the window that a dragged card is in; "stop" is the middle. */
export type Band = 'left' | 'right' | 'bottom' | 'stop';

interface WindowSize {
  width(): number;
  height(): number;
}

/** The bands at the window's edges that page the board or mark a lead as lost, with the settings that tune them. */
export class HotSpots {
  /** Width of each side band, in percent of the window. It counts from `applyChanges` on. */
  readonly hotspotPercent = signal(30);
  /** Height of the lost-lead area; of the bottom band from `applyChanges` on. */
  readonly bottomHotspot = signal(80);
  /** Milliseconds between two lanes while a card rests in a side band. */
  readonly checkInterval = signal(1200);
  /** Whether the side bands are drawn. */
  readonly hotSpotVisibility = signal(false);

  private readonly applied = signal({ percent: 0, bottom: 0 });

  /** Width of each side band, in pixels. */
  readonly hotSpotWidth = computed(() => (this.window.width() * this.applied().percent) / 100);

  constructor(private readonly window: WindowSize) {
    if (window.width() <= 360) this.hotspotPercent.set(20);
    this.applyChanges();
  }

  /** Gives the bands the sizes that were entered. */
  applyChanges(): void {
    this.applied.set({ percent: this.hotspotPercent(), bottom: this.bottomHotspot() });
  }

  /** The band that a point lies in. The corners belong to the bottom one. */
  bandAt({ x, y }: Point): Band {
    if (y > this.window.height() - this.applied().bottom) return 'bottom';
    if (x <= this.hotSpotWidth()) return 'left';
    return x >= this.window.width() - this.hotSpotWidth() ? 'right' : 'stop';
  }
}
