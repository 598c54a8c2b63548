import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { ProjectDetailSection } from '../../../../core/constants/project-codes';
import { ownWords } from '../../../../core/functions/own-words';
import { fillRoute } from '../../../../core/functions/routes';
import { Viewport } from '../../../../core/platform/viewport';
import { GlobalService } from '../../../../core/state/global.service';
import { TranslatePipe } from '../../../../core/translation/translate.pipe';
import type { ProjectRecord } from '../../../../domain/projects/records/project-record';
import { type Deed, OpenProject } from '../open-project';
import { type QuickLink, quickLinks } from './quick-links';

/** What analytics calls a tap; the others aren't reported. */
const deeds: Partial<Record<ProjectDetailSection, Deed>> = {
  [ProjectDetailSection.SITE_STACK_PLAN]: 'SITEPLAN',
  [ProjectDetailSection.UNITS]: 'UNITS',
  [ProjectDetailSection.FLOOR_PLAN]: 'FLOORPLAN',
  [ProjectDetailSection.FILES]: 'FILES',
  [ProjectDetailSection.CONTACTS]: 'CONTACTS',
};

/** The ways from a project to its plans, units, files and people. */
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
    quickLinks(this.project(), ownWords(this.globals.orgSettings), this.globals.isProspect),
  );
  private readonly globals = inject(GlobalService);
  private readonly open = inject(OpenProject);
  private readonly router = inject(Router);

  protected onQuickLinkClick({ key, route }: QuickLink): void {
    const deed = deeds[key];
    if (deed) this.open.report(deed);
    void this.router.navigateByUrl(
      `/${fillRoute(route, [{ value: 'id', text: this.open.propertyId }])}`,
    );
  }
}
