import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { GenericErrorMessage } from '../../../core/constants/response-code';
import { ErrorLog } from '../../../core/feedback/error-log';
import { ToastService } from '../../../core/feedback/toast.service';
import type { Place } from '../../../core/functions/distance-calculator';
import type { NearbyPlace } from '../../../domain/projects/nearby-places';
import { ProjectService } from '../../../domain/projects/project.service';
import { type NearbyCategory, nearbyCategories } from './nearby-categories';
import { type NearbyPlaceRow, nearbyRows } from './nearby-rows';

/** Finds the places around the selected project, one category at a time. Each page has its own. */
@Injectable()
export class PlaceFinder {
  private readonly projects = inject(ProjectService);
  private readonly toasts = inject(ToastService);
  private readonly log = inject(ErrorLog);
  private readonly page = inject(DestroyRef);
  /** By category. One that failed isn't kept, so that it can be tried again. */
  private readonly searches = new Map<string, Promise<readonly NearbyPlace[] | undefined>>();

  /** Where the project is. */
  readonly location: Place = {
    lat: Number(this.projects.selectedProject?.Latitude),
    lng: Number(this.projects.selectedProject?.Longitude),
  };
  readonly selectedTab = signal(nearbyCategories[0]!);
  /** Those of the category before, until the new ones are there. */
  readonly mapData = signal<readonly NearbyPlaceRow[]>([]);
  readonly loading = signal(true);
  readonly failed = signal(false);

  /** Shows the places of the selected category. */
  async loadServices(): Promise<void> {
    const category = this.selectedTab();
    this.failed.set(false);
    this.loading.set(true);
    const found = await this.resultsOf(category);
    if (category !== this.selectedTab()) return;
    this.mapData.set(nearbyRows(found ?? [], category, this.location));
    this.failed.set(!found);
    this.loading.set(false);
  }

  private resultsOf({ key }: NearbyCategory): Promise<readonly NearbyPlace[] | undefined> {
    const search = this.searches.get(key) ?? this.search(key);
    this.searches.set(key, search);
    return search;
  }

  private async search(type: string): Promise<readonly NearbyPlace[] | undefined> {
    const { lat, lng } = this.location;
    try {
      const around = { radius: '1000', location: `${lat},${lng}` };
      return (await this.projects.getMapData({ ...around, type })).results;
    } catch (error) {
      this.searches.delete(type);
      this.log.write('maps loading error:', String(error));
      if (!this.page.destroyed) void this.toasts.presentToast(GenericErrorMessage);
      return undefined;
    }
  }
}
