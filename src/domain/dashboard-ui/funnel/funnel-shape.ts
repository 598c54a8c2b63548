import type { FunnelReply, FunnelStage } from '#domain/dashboard/lead-figures';

/** What the funnel draws. */
export interface FunnelData {
  /** In pipeline order. */
  funnelStages?: readonly FunnelStage[] | null;
  summary?: Omit<FunnelReply, 'ListStageDetails'> | null;
}

/** The width of the top band, in pixels. */
const BASE_WIDTH = 300;
/** How far each side of a funnel's only band leans in. */
const SINGLE_SLANT = 25;

/** The bands of a funnel, top to bottom, and the width of the pedestal under them, in pixels. */
export interface FunnelShape {
  bands: { width: number; clip: string }[];
  pedestal: number;
}

/** Cuts a funnel into bands so that the bottom of each meets the top of the next. */
export function funnelShape(count: number): FunnelShape {
  const slant = count > 1 ? Math.round(BASE_WIDTH / 4 / (count - 1)) : SINGLE_SLANT;
  const lastInset = slant - 3;
  const bands = Array.from({ length: count }, (_, index) => {
    const width = BASE_WIDTH - 2 * slant * index;
    const inset = index === count - 1 ? lastInset : slant;
    return { width, clip: `polygon(0 0, 100% 0, ${width - inset}px 100%, ${inset}px 100%)` };
  });
  return { bands, pedestal: (bands.at(-1)?.width ?? 0) - 2 * lastInset + 3 };
}

/** Whether a text such as "4 lost" begins with a count above 0. */
export function hasPositiveValue(text: string | null | undefined): boolean {
  return parseInt(text ?? '', 10) > 0;
}
