import { inject, Injectable } from '@angular/core';
import { HttpService } from '#core/http/http.service';
import { Device } from '#core/platform/device';

/** What is looked for around a project. */
export interface NearbySearch {
  /** In metres. */
  radius: string;
  /** Latitude and longitude with a comma between them. */
  location: string;
  /** Place types, separated by "|". */
  type: string;
}

/** A shop, school, station or the like. */
export interface NearbyPlace {
  place_id: string;
  name?: string;
  types?: string[];
  geometry?: { location: { lat: number; lng: number } };
}

export interface NearbyPlaces {
  status: string;
  results: NearbyPlace[] | null;
}

const FOUND = 'OK';
const NOTHING_FOUND = 'ZERO_RESULTS';

/** Looks for places near a project. */
@Injectable({ providedIn: 'root' })
export class NearbySearchService {
  private readonly http = inject(HttpService);
  private readonly device = inject(Device);

  /** The places of all types, each once. Fails when the search for one type does. */
  async find({ type, ...around }: NearbySearch): Promise<NearbyPlaces> {
    const lists = await Promise.all(
      type.split('|').map((one) => this.findType({ ...around, type: one })),
    );
    const places = new Map<string, NearbyPlace>();
    for (const place of lists.flat())
      if (!places.has(place.place_id)) places.set(place.place_id, place);
    return { status: FOUND, results: [...places.values()] };
  }

  private async findType(search: NearbySearch): Promise<readonly NearbyPlace[]> {
    const query = { ...search };
    const { status, results } = await (this.device.isNativeApp
      ? this.http.postNative<NearbyPlaces>(query)
      : this.http.getMapsData<NearbyPlaces>(query));
    if (status === FOUND) return results ?? [];
    if (status === NOTHING_FOUND) return [];
    throw new Error(status);
  }
}
