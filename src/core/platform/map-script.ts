/// <reference types="google.maps" />
import { Injectable } from '@angular/core';
import { environment } from '#core/environment/environment';

/** The libraries of the map script: maps, markers, places, geocoder. */
export type MapLibrary = typeof google.maps;

/** The map service's script, loaded when a map or an address field first needs it. */
@Injectable({ providedIn: 'root' })
export class MapScript {
  private library?: Promise<MapLibrary>;

  /** Whether the build has a map service at all. */
  get available(): boolean {
    return !!(environment.MAP_KEY || environment.MAP_SCRIPT);
  }

  /** The script's objects; fails when there is no key or no network, and then tries again. */
  load(): Promise<MapLibrary> {
    this.library ??= this.fetch().catch((reason: unknown) => {
      this.library = undefined;
      throw reason;
    });
    return this.library;
  }

  private async fetch(): Promise<MapLibrary> {
    if (environment.MAP_SCRIPT) return standIn(environment.MAP_SCRIPT);
    if (!environment.MAP_KEY) throw new Error('This build has no map key.');
    const { importLibrary, setOptions } = await import('@googlemaps/js-api-loader');
    setOptions({ key: environment.MAP_KEY, v: 'quarterly' });
    await Promise.all([
      importLibrary('maps'),
      importLibrary('marker'),
      importLibrary('places'),
      importLibrary('geocoding'),
    ]);
    return google.maps;
  }
}

async function standIn(address: string): Promise<MapLibrary> {
  const { maps } = (await import(/* @vite-ignore */ address)) as { maps: MapLibrary };
  return maps;
}
