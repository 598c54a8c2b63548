import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import { fileViewerLink } from '#core/navigation/links';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { PlaceMapComponent } from '#domain/projects/place-map/place-map.component';
import { nearbyPlacesLink } from '#domain/projects/project-links';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { PictureDirective } from '#domain/projects/slides/picture.directive';
import { pageNavigator } from '#shared/page/page-navigator';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { ZoomFrameComponent } from '#shared/ui/zoom-frame/zoom-frame.component';
import { ProjectDetailState } from '../project-detail-state';

/** Where a project is: its map or the developer's own drawing of the route, its address, and the area around it. */
@Component({
  selector: 'app-location',
  imports: [
    NvZeroStateComponent,
    PictureDirective,
    PlaceMapComponent,
    TranslatePipe,
    ZoomFrameComponent,
  ],
  templateUrl: './location.component.html',
  styleUrl: './location.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LocationComponent {
  readonly project = input.required<ProjectRecord>();

  private readonly detail = inject(ProjectDetailState);
  private readonly navigator = pageNavigator();

  /** Absent when half of it is missing; "0" is no place either. */
  protected readonly position = computed(() => {
    const [lat, lng] = [Number(this.project().Latitude), Number(this.project().Longitude)];
    return lat && lng ? { lat, lng } : undefined;
  });
  protected readonly isUnknown = computed(() => {
    const { MapUrl, StreetAddress, Location } = this.project();
    return !this.position() && !MapUrl && !StreetAddress && !Location;
  });

  /** Shows the developer's drawing full screen. */
  protected viewMapImage(): void {
    const { MapUrl, Name = '' } = this.project();
    if (MapUrl)
      void this.navigator.open(fileViewerLink, {
        files: [{ Title: Name, Url: MapUrl, type: MediaKind.IMAGE }],
      });
  }

  /** Opens the map of the places around the project. */
  protected onMapClick(): void {
    this.detail.report('DISCOVERAREA');
    void this.navigator.open(nearbyPlacesLink);
  }
}
