import { computed, inject, Injectable, signal } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { ErrorLog } from '#core/feedback/error-log';
import { ToastService } from '#core/feedback/toast.service';
import type { Place } from '#core/functions/distance-calculator';
import type { NearbyPlace } from '#domain/projects/nearby-places';
import { ProjectService } from '#domain/projects/project.service';
import { load } from '#shared/page/load';
import { nearbyCategories, type NearbyCategory } from './nearby-categories';
import { type NearbyPlaceRow, nearbyRows } from './nearby-rows';

/** Finds the places around the selected project, one category at a time. Each page has its own. */
@Injectable()
export class PlaceFinder {
  private readonly projects = inject(ProjectService);
  private readonly toasts = inject(ToastService);
  private readonly log = inject(ErrorLog);
  /** By category. A failed one isn't kept, so that it can be tried again. */
  private readonly searches = new Map<string, Promise<readonly NearbyPlace[] | null>>();

  /** Where the project is. */
  readonly location: Place = {
    lat: Number(this.projects.selectedProject?.Latitude),
    lng: Number(this.projects.selectedProject?.Longitude),
  };
  readonly selectedTab = signal(nearbyCategories[0]!);
  private readonly rows = load((category: NearbyCategory) => this.findRows(category), {
    onError: (error) => this.tellFailure(error),
  });
  /** Those of the category before, until the new ones are there. */
  readonly mapData = computed(() => (this.rows.failed() ? [] : (this.rows.value() ?? [])));
  readonly loading = computed(() => this.rows.isLoading() || this.rows.status() === 'idle');
  readonly failed = this.rows.failed;

  /** Shows the places of the selected category. */
  async loadServices(): Promise<void> {
    await this.rows.run(this.selectedTab());
  }

  private async findRows(category: NearbyCategory): Promise<NearbyPlaceRow[]> {
    const search = this.searches.get(category.key) ?? this.search(category.key);
    this.searches.set(category.key, search);
    return nearbyRows((await search) ?? [], category, this.location);
  }

  private async search(type: string): Promise<readonly NearbyPlace[] | null> {
    const { lat, lng } = this.location;
    try {
      const around = { radius: '1000', location: `${lat},${lng}` };
      return (await this.projects.getMapData({ ...around, type })).results;
    } catch (error) {
      this.searches.delete(type);
      throw error;
    }
  }

  private tellFailure(error: unknown): Promise<void> {
    this.log.write('maps loading error:', String(error));
    return this.toasts.presentToast(GenericErrorMessage);
  }
}
