import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import {
  AddButtonComponent,
  PartTitleComponent,
  RemoveButtonComponent,
} from '#domain/booking-ui/part-title/part-title.component';
import { NvDropdownComponent } from '#shared/pickers/dropdown/dropdown.component';
import type { BookingSellers } from '../../form/sellers';
import { FormNoticeComponent } from '../notice.component';

/** The card of the other agency and the sales representatives. */
@Component({
  selector: 'app-sellers-section',
  imports: [
    AddButtonComponent,
    FormNoticeComponent,
    NvDropdownComponent,
    PartTitleComponent,
    RemoveButtonComponent,
    TranslatePipe,
  ],
  templateUrl: './sellers-section.component.html',
  styles: `
    @use '../card';

    :host {
      @include card.card;
    }

    .nv-fields {
      @include card.fields;
    }

    .agency + .representatives {
      @include card.divided;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SellersSectionComponent {
  readonly sellers = input.required<BookingSellers>();
  /** The list of representatives couldn't be loaded. */
  readonly failed = input(false);
  readonly reload = output();
}
