import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { DeepLinkPages } from '#core/constants/notification-codes';
import { ResponseCode } from '#core/constants/response-code';
import { NavigationSource, RoutePaths } from '#core/constants/route-paths';
import { LoadingService } from '#core/feedback/loading.service';
import { injectLazily } from '#core/functions/inject-lazily';
import { hasCode } from '#core/functions/reply-codes';
import { fillRoute } from '#core/functions/routes';
import { PageNavigator } from '#core/navigation/page-navigator';
import { GlobalService } from '#core/state/global.service';
import { marketProjectLink, projectLink } from '#domain/projects/project-links';

/** Opens what the start address of the agent portal names by its `page` and `id`. */
@Injectable({ providedIn: 'root' })
export class PortalLinks {
  private readonly globals = inject(GlobalService);
  private readonly projects = injectLazily(() =>
    import('#domain/projects/project.service').then((file) => file.ProjectService),
  );
  private readonly navigation = inject(NavController);
  private readonly navigator = inject(PageNavigator);
  private readonly loading = inject(LoadingService);

  /** A page, a project, or what the portal's users see first. The address is used only once. */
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
    const source = NavigationSource.DIRECT;
    const found = await this.findOnMarketplace(id);
    if (hasCode(found, ResponseCode.PASS) && found.PropertyId) {
      await this.openFirst(RoutePaths.MARKETPLACE_LIST);
      const opening = { source, trackPropertyId: found.TrackPropertyId };
      await this.navigator.open(marketProjectLink.at({ id: found.PropertyId }), opening);
    } else if (found && this.globals.hasInternalAccess) {
      await this.openFirst(RoutePaths.PROJECT_LIST);
      await this.navigator.open(projectLink.at({ id }), { source });
    } else await this.openFirst(RoutePaths.MARKETPLACE_LIST);
  }

  private findOnMarketplace(id: string) {
    const request = this.projects().then((projects) => projects.checkProperty(id));
    return this.loading.during(request).catch(() => undefined);
  }

  /** As the only page. An organisation without a marketplace refuses that route. */
  private async openFirst(route: string): Promise<void> {
    const opened = await this.navigation.navigateRoot(route, { replaceUrl: true });
    if (!opened) await this.navigation.navigateRoot(RoutePaths.PROJECT_LIST, { replaceUrl: true });
  }
}
