import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { textColourOn } from '#core/functions/colours';
import type { UnitRecord } from './records/unit-record';
import { unitStatusId } from './unit-state';
import { UnitStatuses } from './unit-statuses';

/** A unit's status in its colour, and its first two tags. */
@Component({
  selector: 'app-unit-tags',
  template: `
    <span
      class="nv-tag nv-caps status"
      [style.background]="status()?.Color"
      [style.color]="fontColor()"
      >{{ status()?.Name }}</span
    >
    @for (tag of tags(); track $index) {
      <span class="nv-tag grey nv-cut">{{ tag }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 6px;
    }

    .status {
      min-width: 2em;
      background: var(--nv-unit-available);
    }

    .grey {
      display: block;
      max-width: 19ch;
      font-weight: 500;
      letter-spacing: 0;
    }

    :host(.large) {
      gap: var(--nv-2);

      .nv-tag {
        padding: 5px 10px;
        font-size: 0.875rem;
      }
    }

    @media (min-width: 959px) {
      .grey {
        max-width: 32ch;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitTagsComponent {
  readonly unit = input.required<UnitRecord>();

  private readonly lookup = inject(UnitStatuses).lookup;

  protected readonly status = computed(() => this.lookup()(unitStatusId(this.unit())));
  protected readonly fontColor = computed(() => textColourOn(this.status()?.Color));
  protected readonly tags = computed(() => this.unit().TagsText?.slice(0, 2) ?? []);
}
