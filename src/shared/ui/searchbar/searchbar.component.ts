import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Looks like a search field and leads to the search page. Only wide screens have it. */
@Component({
  selector: 'app-nv-searchbar',
  imports: [TranslatePipe],
  template: `
    <button type="button" (click)="onSearch()">
      <span class="nv-cut">{{ searchLabel() || ('lbl_Search' | translate) }}...</span>
      <i class="owicon-search" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './searchbar.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvSearchbarComponent {
  readonly searchLabel = input('');
  readonly searchClick = output();

  onSearch(): void {
    this.searchClick.emit();
  }
}
