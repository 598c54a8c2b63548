import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { LeaderboardReply } from '#domain/dashboard/sales-figures';

/** The badge's style for an agent without a rank, and for the best three. */
const RANKING_CLASSES = ['nv-rank--zero', 'nv-rank--first', 'nv-rank--second', 'nv-rank--third'];

/** An agent's rank among all who sell a project. */
@Component({
  selector: 'app-nv-rank',
  template: `
    @if (title()) {
      <h2>{{ title() }}</h2>
    }
    <div class="place" [class.nv-rank--center]="data().Ranking === 0">
      <i class="badge owicon-star" [class]="rankingClass()" aria-hidden="true"></i>
      <p>
        <strong>{{ data().RankingText }}</strong>
        &ngsp;<span class="nv-quiet">{{ data().TotalText }}</span>
      </p>
    </div>
  `,
  styleUrl: './rank.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvRankComponent {
  readonly data = input.required<LeaderboardReply>();
  /** Shown on wide screens only. */
  readonly title = input<string>();

  protected readonly rankingClass = computed(() => RANKING_CLASSES[this.data().Ranking ?? -1]);
}
