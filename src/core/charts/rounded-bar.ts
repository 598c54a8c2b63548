import { BarController, BarElement, Chart } from 'chart.js';

declare module 'chart.js' {
  interface ChartTypeRegistry {
    roundedBar: ChartTypeRegistry['bar'];
  }
}

/** A bar with a round end. */
class RoundedBar extends BarElement {
  static override id = 'roundedBar';
  static override defaults = {
    ...BarElement.defaults,
    /** 0 is square, 1 a half circle. */
    barRoundness: 0.5,
  };

  override draw(context: CanvasRenderingContext2D): void {
    const options = this.options as typeof this.options & { barRoundness: number };
    const { width, height, horizontal } = this.getProps(['width', 'height', 'horizontal']);
    const thickness = horizontal ? height : width;
    this.options = { ...options, borderRadius: (thickness * options.barRoundness) / 2 };
    super.draw(context);
    this.options = options;
  }
}

class RoundedBarController extends BarController {
  static override id = 'roundedBar';
  static override defaults = {
    ...BarController.defaults,
    dataElementType: 'roundedBar',
    categoryPercentage: 0.8,
    barPercentage: 0.9,
  };
}

/** Makes the chart type "roundedBar" known. */
export function registerRoundedBar(): void {
  Chart.register(RoundedBarController, RoundedBar);
}
