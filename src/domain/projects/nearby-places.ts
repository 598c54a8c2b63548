import { inject, Injectable } from '@angular/core';
import { uniqueBy } from '#core/functions/lists';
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

  /** The places of all types, each once. A refused type adds none; the search fails when nothing else was found. */
  async find({ type, ...around }: NearbySearch): Promise<NearbyPlaces> {
    const replies = await Promise.all(
      type.split('|').map((one) => this.findType({ ...around, type: one })),
    );
    const found = replies.flatMap(({ status, results }) => (status === FOUND && results) || []);
    const refused = replies.find(({ status }) => status !== FOUND && status !== NOTHING_FOUND);
    if (refused && !found.length) throw new Error(refused.status);
    return { status: FOUND, results: uniqueBy(found, ['place_id']) };
  }

  private findType(search: NearbySearch): Promise<NearbyPlaces> {
    const query = { ...search };
    return this.device.isNativeApp
      ? this.http.postNative<NearbyPlaces>(query)
      : this.http.getMapsData<NearbyPlaces>(query);
  }
}
