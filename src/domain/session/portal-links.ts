import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { DeepLinkPages } from '../../core/constants/notification-codes';
import { ResponseCode } from '../../core/constants/response-code';
import { NavigationSource, RoutePaths } from '../../core/constants/route-paths';
import { LoadingService } from '../../core/feedback/loading.service';
import { fillRoute } from '../../core/functions/routes';
import type { Id } from '../../core/models/id';
import { GlobalService } from '../../core/state/global.service';
import { ProjectService } from '../projects/project.service';

/** Opens what the start address of the agent portal names by its `page` and `id`. */
@Injectable({ providedIn: 'root' })
export class PortalLinks {
  private readonly globals = inject(GlobalService);
  private readonly projects = inject(ProjectService);
  private readonly navigation = inject(NavController);
  private readonly loading = inject(LoadingService);

  /** A page, a project, or what the portal's users see first. The address counts once. */
  async deepLinkingLogic(): Promise<void> {
    const { deepLinkPage, deepLinkId } = this.globals;
    const page = DeepLinkPages.find(({ pageId }) => pageId === deepLinkPage);
    if (page && page.pageId > 1) await this.openUnit(page.pageRoute, deepLinkId);
    else if (deepLinkId) await this.openProject(deepLinkId);
    else await this.openFirst(this.startList);
    this.clearQueryParams();
  }

  private clearQueryParams(): void {
    this.globals.deepLinkPage = 0;
    this.globals.deepLinkId = undefined;
  }

  /** The list that a user of the portal starts with. */
  private get startList(): string {
    return this.globals.hasInternalAccess ? RoutePaths.PROJECT_LIST : RoutePaths.MARKETPLACE_LIST;
  }

  /** A unit needs two ids in its link: "project/unit". With one alone the marketplace stays. */
  private async openUnit(route: string, link = ''): Promise<void> {
    await this.openFirst(RoutePaths.MARKETPLACE_LIST);
    const [project, unit] = link.split('/').map(encodeURIComponent);
    if (!project || !unit) return;
    const ids = { id: project, unitid: unit };
    const parameters = Object.entries(ids).map(([value, text]) => ({ value, text }));
    await this.navigation.navigateForward(fillRoute(route, parameters));
  }

  private async openProject(id: string): Promise<void> {
    const found = await this.findOnMarketplace(id);
    if (found?.Code === ResponseCode.PASS && found.PropertyId) {
      await this.openFirst(RoutePaths.MARKETPLACE_LIST);
      await this.openNext([RoutePaths.MARKET_PROJECT_DETAIL, found.PropertyId], {
        trackPropertyId: found.TrackPropertyId,
      });
    } else if (found && this.globals.hasInternalAccess) {
      await this.openFirst(RoutePaths.PROJECT_LIST);
      await this.openNext([RoutePaths.PROJECT_DETAIL, id]);
    } else await this.openFirst(RoutePaths.MARKETPLACE_LIST);
  }

  private async findOnMarketplace(id: string) {
    void this.loading.showLoading();
    try {
      return await this.projects.checkProperty(id);
    } catch {
      return undefined;
    } finally {
      void this.loading.hideLoading();
    }
  }

  /** As the only page. An organisation without a marketplace refuses that route. */
  private async openFirst(route: string): Promise<void> {
    const opened = await this.navigation.navigateRoot(route, { replaceUrl: true });
    if (!opened) await this.navigation.navigateRoot(RoutePaths.PROJECT_LIST, { replaceUrl: true });
  }

  private openNext(route: readonly Id[], state: object = {}): Promise<boolean> {
    const options = { state: { ...state, source: NavigationSource.DIRECT } };
    return this.navigation.navigateForward([...route], options);
  }
}
