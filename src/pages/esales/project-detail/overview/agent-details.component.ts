import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { PictureDirective } from '#domain/projects/slides/picture.directive';
import { NvExpandDirective } from '#shared/directives/expand.directive';
import { LinkPipe } from '#shared/pipes/link.pipe';
import { ProjectDetailState } from '../project-detail-state';

/** The developer's information for agents about a marketplace project, collapsed at first. */
@Component({
  selector: 'app-agent-details',
  imports: [LinkPipe, NvExpandDirective, PictureDirective, TranslatePipe],
  template: `
    <section appNvExpand (onExpandToggle)="onExpandToggle($event)">
      <h3 aria-level="2">
        <span class="nv-row">
          <i class="nv-icon-small owicon-agent" aria-hidden="true"></i>
          {{ 'lbl_DetailForAgents' | translate }}
        </span>
      </h3>
      <div class="nv-card">
        <div class="text nv-markup" [innerHTML]="project().PromotionalHtml | link"></div>
        @if (project().PromotionalLogo; as logo) {
          <img appPicture alt="" [src]="logo" />
        }
      </div>
    </section>
  `,
  styles: `
    :host {
      display: block;
    }

    .nv-card {
      display: flex;
      align-items: center;
      gap: var(--nv-4);
      padding: var(--nv-4);
    }

    .text {
      display: -webkit-box;
      flex: 1;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 4;
    }

    img {
      width: 55px;
      height: 55px;
      object-fit: contain;
    }

    // The card's rim.
    section {
      padding: 0 1px 1px;
      margin: 0 -1px;
    }

    @media (min-width: 959px) {
      img {
        order: -1;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AgentDetailsComponent {
  readonly project = input.required<ProjectRecord>();

  private readonly detail = inject(ProjectDetailState);

  protected onExpandToggle({ expanded }: { expanded: boolean }): void {
    if (expanded) this.detail.report('PROJECTINFO');
  }
}
