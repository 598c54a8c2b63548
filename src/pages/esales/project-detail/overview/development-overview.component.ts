import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ProjectDetailState } from '../project-detail-state';
import { basicInfo } from './basic-info';

const descriptionKey = 'lbl_ProjectGenericDesc';

/** A project's description, with its facts beside it: a section for wide screens. */
@Component({
  selector: 'app-development-overview',
  imports: [TranslatePipe],
  template: `
    <div class="text">
      <h2>{{ 'lbl_DevelopmentOverview' | translate }}</h2>
      @if (projectDescription(); as description) {
        <p class="nv-quiet">{{ description }}</p>
      }
      <button type="button" class="nv-more" (click)="detail.openInformation()">
        {{ 'lbl_MoreProjectDetails' | translate }}
        <i class="owicon-arrow-right" aria-hidden="true"></i>
      </button>
    </div>
    @if (projectBasicInfo().length) {
      <dl class="nv-card">
        @for (row of projectBasicInfo(); track row.label) {
          <div>
            <i class="nv-icon {{ row.icon }}" aria-hidden="true"></i>
            <dt>{{ row.label | translate }}</dt>
            <dd>{{ row.value || '-' }}</dd>
          </div>
        }
      </dl>
    }
  `,
  styleUrl: './development-overview.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DevelopmentOverviewComponent {
  readonly project = input.required<ProjectRecord>();

  protected readonly detail = inject(ProjectDetailState);
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);

  /** Some organisations leave the facts out. */
  protected readonly projectBasicInfo = computed(() =>
    this.globals.hideProjectBasicInfo() ? [] : basicInfo(this.project()),
  );
  /** The organisation's one text for all its projects, if it has written any. */
  protected readonly projectDescription = computed(() => {
    const text = this.translation.translate(descriptionKey);
    return text === descriptionKey ? undefined : text;
  });
}
