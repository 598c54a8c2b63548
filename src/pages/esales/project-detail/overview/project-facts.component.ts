import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ProjectDetailState } from '../project-detail-state';
import { basicInfo } from './basic-info';

/** A project's name and facts on a phone. */
@Component({
  selector: 'app-project-facts',
  imports: [TranslatePipe],
  template: `
    <h1>{{ project().Name }}</h1>
    <dl class="nv-facts">
      @for (row of rows(); track row.label) {
        <dt>{{ row.label | translate }}</dt>
        <dd>{{ row.value }}</dd>
      }
    </dl>
    <button type="button" class="nv-more" (click)="detail.openInformation()">
      {{ 'lbl_ProjectDetails' | translate }}
      <i class="owicon-arrow-right" aria-hidden="true"></i>
    </button>
  `,
  styles: `
    :host {
      display: block;
      padding: 20px var(--nv-side) 0;
      background: var(--nv-paper);
      box-shadow: var(--nv-bar-shadow);
    }

    dl {
      margin: 14px 0;
    }

    .nv-more {
      justify-content: space-between;
      width: 100%;
      border-top: 1px solid var(--nv-line);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectFactsComponent {
  readonly project = input.required<ProjectRecord>();

  protected readonly detail = inject(ProjectDetailState);
  /** The address is below, beside the map. */
  protected readonly rows = computed(() =>
    basicInfo(this.project()).filter(({ label, value }) => value && label !== 'lbl_Location'),
  );
}
