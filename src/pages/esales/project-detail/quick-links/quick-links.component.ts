import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { ProjectDetailSection } from '#core/constants/project-codes';
import { PageLink } from '#core/navigation/page-link';
import { Viewport } from '#core/platform/viewport';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { pageNavigator } from '#shared/page/page-navigator';
import { type ProjectAction, ProjectDetailState } from '../project-detail-state';
import { type QuickLink, quickLinks } from './quick-links';

/** What analytics calls a tap; the others aren't reported. */
const actions: Partial<Record<ProjectDetailSection, ProjectAction>> = {
  [ProjectDetailSection.SITE_STACK_PLAN]: 'SITEPLAN',
  [ProjectDetailSection.UNITS]: 'UNITS',
  [ProjectDetailSection.FLOOR_PLAN]: 'FLOORPLAN',
  [ProjectDetailSection.FILES]: 'FILES',
  [ProjectDetailSection.CONTACTS]: 'CONTACTS',
};

/** The links from a project to its plans, units, files and people. */
@Component({
  selector: 'app-quick-links',
  imports: [TranslatePipe],
  template: `
    @if (quickLinks().length) {
      @if (isDesktop()) {
        <h2 class="nv-heading">{{ 'lbl_Quicklink' | translate }}</h2>
      }
      <nav [attr.aria-label]="'lbl_Quicklink' | translate">
        @for (link of quickLinks(); track link.key) {
          <button type="button" (click)="onQuickLinkClick(link)">
            <i class="icon {{ link.icon }}" aria-hidden="true"></i>
            <span>{{ link.value | translate }}</span>
            @if (isDesktop()) {
              <i class="nv-icon-small owicon-arrow-right" aria-hidden="true"></i>
            }
          </button>
        }
      </nav>
    }
  `,
  styleUrl: './quick-links.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuickLinksComponent {
  readonly project = input.required<ProjectRecord>();

  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly quickLinks = computed(() =>
    quickLinks(this.project(), this.globals.orgSettings, this.rights.isProspect()),
  );
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly detail = inject(ProjectDetailState);
  private readonly navigator = pageNavigator();

  protected onQuickLinkClick({ key, route }: QuickLink): void {
    const action = actions[key];
    if (action) this.detail.report(action);
    void this.navigator.open(new PageLink<never, 'id'>(route).at({ id: this.detail.propertyId }));
  }
}
