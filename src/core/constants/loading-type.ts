/** Kinds of loader events: the plain overlay or the call panel. */
export const LoadingType = {
  General: 1,
  Call: 2,
} as const;
export type LoadingType = (typeof LoadingType)[keyof typeof LoadingType];
