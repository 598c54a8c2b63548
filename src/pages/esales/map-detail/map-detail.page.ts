import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TranslationService } from '#core/translation/translation.service';
import { PlaceMapComponent } from '#domain/projects/place-map/place-map.component';
import { nearbyPlacesLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { NvRegisterFooterComponent } from '#domain/projects/register-footer/register-footer.component';
import { pageProject } from '#domain/projects/selection/page-project';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { opensSeparately } from '#shared/page/page-state';
import {
  NvTabButtonsComponent,
  type TabButton,
} from '#shared/ui/tab-buttons/tab-buttons.component';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { nearbyCategories } from './nearby-categories';
import { PlaceFinder } from './place-finder';

/** The places within walking distance of the selected project, on a map and in a list. */
@Component({
  selector: 'app-map-detail',
  imports: [
    PAGE_FRAME,
    IonFooter,
    NvRegisterFooterComponent,
    NvTabButtonsComponent,
    NvWidgetLoadingComponent,
    NvZeroStateComponent,
    PlaceMapComponent,
    RippleEffectDirective,
  ],
  templateUrl: './map-detail.page.html',
  styleUrl: './map-detail.page.scss',
  providers: [PlaceFinder],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MapDetailPage {
  private readonly noMapLocationsMsg = inject(TranslationService).translate('lbl_NoMapLocations');

  protected readonly finder = inject(PlaceFinder);
  protected readonly tabData = nearbyCategories;
  protected readonly zeroState = computed(
    () => !this.finder.mapData().length && !this.finder.loading() && !this.finder.failed(),
  );
  protected readonly zeroStateData = computed<ZeroStateData>(() => {
    const { value, icon } = this.finder.selectedTab();
    return {
      title: this.noMapLocationsMsg.replace('{tab}', value.toLowerCase()),
      titleIcon: icon,
    };
  });

  constructor() {
    pageProject(inject(ProjectService).selectedProject);
    addBreadcrumb('lbl_ExploreLocation');
    opensSeparately(nearbyPlacesLink);
  }

  /** Each time that the page is shown, so that a failed search is tried again. */
  ionViewWillEnter(): void {
    void this.finder.loadServices();
  }

  protected onTabChanged({ key }: TabButton): void {
    const category = nearbyCategories.find((one) => one.key === key);
    if (!category) return;
    this.finder.selectedTab.set(category);
    void this.finder.loadServices();
  }
}
