import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { withCount } from '#core/functions/texts';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvTeamProgressComponent } from '#domain/dashboard-ui/team-progress/team-progress.component';
import { HomeLinks } from '../home-links';
import { SectionComponent } from '../section/section.component';
import { SalesTabWidgets } from './sales-tab-widgets';

/** The projects that sold best: a card for each on a narrow screen, one for all on a wide one. */
@Component({
  selector: 'app-project-ranking',
  imports: [NvTeamProgressComponent, PlaceholderComponent, SectionComponent, TranslatePipe],
  templateUrl: './project-ranking.component.html',
  styles: `
    :host {
      --usual-height: 288px;
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProjectRankingComponent {
  private readonly translation = inject(TranslationService);

  protected readonly widget = inject(SalesTabWidgets).projectPerformanceObj;
  protected readonly links = inject(HomeLinks);
  protected readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly title = computed(() => {
    const { title, count } = this.widget.data() ?? {};
    return title ? withCount(title, count) : this.translation.translate('lbl_ByProject');
  });
}
