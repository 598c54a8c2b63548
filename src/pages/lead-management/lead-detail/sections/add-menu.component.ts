import {
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  ViewEncapsulation,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';

/** Something that can be added to a lead; its label is a translation key. */
export interface AddEntry {
  label: string;
  icon: string;
  add: () => unknown;
}

/** The round buttons above the one that adds to a lead. Open it with `MenuService`, which returns the chosen entry. */
@Component({
  selector: 'app-add-menu',
  imports: [TranslatePipe],
  template: `
    @for (entry of entries(); track entry.label) {
      <button type="button" (click)="menus.choose(entry)">
        <span>{{ entry.label | translate }}</span>
        <i [class]="entry.icon" aria-hidden="true"></i>
      </button>
    }
  `,
  styleUrl: './add-menu.component.scss',
  encapsulation: ViewEncapsulation.None, // it shapes the popover around it
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddMenuComponent {
  /** From the bottom upwards. */
  readonly entries = input.required<readonly AddEntry[]>();

  protected readonly menus = inject(MenuService);
}
