import { signal, type WritableSignal } from '@angular/core';

/**
 * A base class whose fields are read and written like plain ones, while templates and `computed` follow them.
 * Replace lists and records instead of changing them in place: only a new value is noticed.
 */
export function reactiveFields<T extends object>(startValues: () => T): new () => T {
  return class {
    constructor() {
      for (const [name, start] of Object.entries(startValues())) {
        const field: WritableSignal<unknown> = signal(start);
        Object.defineProperty(this, name, {
          enumerable: true,
          get: field,
          set: (value: unknown) => field.set(value),
        });
      }
    }
  } as new () => T;
}
