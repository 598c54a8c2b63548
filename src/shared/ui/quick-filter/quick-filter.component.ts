import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import type { Id } from '#core/models/id';
import { GlobalService } from '#core/state/global.service';

/** A filter that one tap switches on or off. */
export interface QuickFilter {
  Id: Id;
  Name: string;
  selected?: boolean;
}

/** The chips of a list, and those that are on. */
export interface QuickFilterData<T extends QuickFilter = QuickFilter> {
  filters: readonly T[];
  allSelected: readonly { Id: Id }[];
}

/**
 * A row of chips that narrow a list. The screen keeps the selected ones, and passes in a new record after each change.
 */
@Component({
  selector: 'app-nv-quick-filter',
  template: `
    <div class="nv-scroll" [class.disable-me]="disabled()" [inert]="disabled()">
      @for (chip of quickFilterdata().filters; track chip.Id) {
        <button
          type="button"
          class="nv-chip"
          [attr.aria-pressed]="isOn(chip)"
          (click)="selectQuickFilter(chip)"
        >
          @if (chip.Id === favourite()) {
            <i class="owicon-star-o" aria-hidden="true"></i>
          }
          {{ chip.Name }}
          @if (isOn(chip)) {
            <i class="owicon-ok-circled-o" aria-hidden="true"></i>
          }
        </button>
      }
    </div>
  `,
  styles: ':host { display: block; min-width: 0; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvQuickFilterComponent<T extends QuickFilter = QuickFilter> {
  readonly quickFilterdata = input.required<QuickFilterData<T>>();
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The tapped chip, `selected` as the user now wants it. */
  readonly onupdate = output<{ selected: T }>();

  private readonly globals = inject(GlobalService);

  /** Id of the organisation's favourite tag, which has a star. */
  protected readonly favourite = computed(() => this.globals.CrmSettings.Favourite?.Id);

  selectQuickFilter(chip: T): void {
    this.onupdate.emit({ selected: { ...chip, selected: !this.isOn(chip) } });
  }

  /** Ids of several kinds are mixed here, so the number 3 and the text "3" differ. */
  protected isOn({ Id }: T): boolean {
    return this.quickFilterdata().allSelected.some((selected) => selected.Id === Id);
  }
}
