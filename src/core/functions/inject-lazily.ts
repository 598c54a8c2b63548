import { inject, Injector, type ProviderToken } from '@angular/core';

/**
 * Injects a service whose code is fetched on first use, which keeps it out of the caller's bundle.
 * Call it in an injection context.
 */
export function injectLazily<T>(importService: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const injector = inject(Injector);
  return async () => injector.get(await importService());
}
