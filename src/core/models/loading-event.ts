import type { LoadingType } from '#core/constants/loading-type';

/** The content of the call panel. */
export interface LoadingExtras {
  title?: string;
  body?: string;
  /** An icon class, shown in place of the spinner. */
  icon?: string;
  /** A tap on the panel hides it. */
  backdropClose?: boolean;
}

/** The loader is shown or hidden. */
export interface LoadingEvent {
  loading: boolean;
  extras?: LoadingExtras;
  type: LoadingType;
}
