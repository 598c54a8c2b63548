/** A value that the app keeps on the device. */
export interface StoreRow<T> {
  /** Its key in the device's store. Devices have values under it, so it never changes. */
  readonly key: string;
  /** The value while nothing is stored. */
  readonly start: T;
  /** Converts what the service has sent to the form that the app uses. */
  arrange?(value: NonNullable<T>): T;
  /** The value stays on the device when the user signs out. */
  readonly outlivesSignOut?: true;
}

/** A stored value that is also in memory, so that screens can read it at once. */
export interface CachedRow<T> extends StoreRow<T> {
  readonly cached: true;
}

type More<T> = Pick<StoreRow<T>, 'arrange' | 'outlivesSignOut'>;

/** A value that is read from the device when it is needed. */
export function kept<T>(key: string, start: T, more?: More<T>): StoreRow<T> {
  return { key, start, ...more };
}

/** A value that `GlobalService` also has in a field, under the name of its row. */
export function cached<T>(key: string, start: T, more?: More<T>): CachedRow<T> {
  return { key, start, ...more, cached: true };
}
