import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProgressRow } from '#domain/dashboard/figures/progress-row';
import { ViewAllComponent } from '../view-all/view-all.component';

/** A ranked list of progress bars: of agents, projects, blocks, unit types, sources or lost leads. */
@Component({
  selector: 'app-nv-team-progress',
  imports: [NgTemplateOutlet, TranslatePipe, ViewAllComponent],
  templateUrl: './team-progress.component.html',
  styleUrl: './team-progress.component.scss',
  host: {
    '[class.single]': 'single()',
    '[class.other]': 'other()',
    '[class.desktop]': 'desktop()',
    '[attr.title]': 'null',
    '(click)': 'cardClicked.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvTeamProgressComponent<Row extends ProgressRow = ProgressRow> {
  readonly data = input<readonly Row[] | null | undefined>([]);
  /** Shows the link to the whole list. */
  readonly showAll = input(true);
  readonly viewAllText = input('');
  /** Shown under the rows. */
  readonly zeroStateMessage = input<string | null>();
  /** Rows with details open and close. */
  readonly expandable = input(false, { transform: booleanAttribute });
  /** The list is one card for one entry. */
  readonly single = input(false, { transform: booleanAttribute });
  /** The rows lead somewhere. */
  readonly link = input(false, { transform: booleanAttribute });
  /** All bars have the same shade, the user's own too. */
  readonly other = input(false, { transform: booleanAttribute });
  /** On wide screens the card has a title line with the link. */
  readonly desktop = input(false, { transform: booleanAttribute });
  readonly title = input<string | null>();
  readonly viewInitialized = output();
  readonly viewAllClicked = output();
  readonly itemClicked = output<Row>();
  /** A tap anywhere, after whatever else it emitted. */
  readonly cardClicked = output();

  protected readonly leadsOn = computed(() => this.single() || this.link());
  protected readonly lines = computed(() =>
    (this.data() ?? []).map((row) => ({
      row,
      label: labelOf(row),
      isOwn: isOwn(row),
      isBest: row.Rank === 1 && !!row.showBest && Number(row.Value) !== 0,
      canExpand: this.expandable() && !!row.details?.length,
    })),
  );
  /** New data starts with all rows closed. */
  protected readonly expanded = linkedSignal({ source: this.data, computation: (): Row[] => [] });

  constructor() {
    afterNextRender(() => this.viewInitialized.emit());
  }

  protected onClickItem(row: Row): void {
    this.expanded.update((rows) =>
      rows.includes(row) ? rows.filter((other) => other !== row) : [...rows, row],
    );
    this.itemClicked.emit(row);
  }
}

function isOwn({ Tags }: ProgressRow): boolean {
  return !!Tags?.includes('you');
}

/** The text before a row's figure: "Ann Lee (You) :". The colon never begins a line. */
function labelOf(row: ProgressRow): string {
  const [tag = ''] = row.Tags ?? [];
  const ownTag = isOwn(row) && `(${tag.charAt(0).toUpperCase()}${tag.slice(1)})`;
  return [row.Name, ownTag].filter(Boolean).join(' ') + (row.Name ? '\u00a0:' : '');
}
