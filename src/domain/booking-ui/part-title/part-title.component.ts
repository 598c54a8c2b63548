import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The heading of a part of the form. Its content, a tag or a button, is in the same row. */
@Component({
  selector: 'app-part-title',
  template: `<h3>{{ text() }}</h3>
    <ng-content />`,
  host: { class: 'nv-heading' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PartTitleComponent {
  /** Translated. */
  readonly text = input.required<string>();
}

/** Adds a part to the form: `<app-add-button [text]="…" (click)="add()" />` */
@Component({
  selector: 'app-add-button',
  template: `
    <button type="button" class="nv-more">
      <i class="owicon-plus-circled-o" aria-hidden="true"></i>{{ text() }}
    </button>
  `,
  styles: `
    :host {
      display: block;
      width: fit-content;
    }

    :host-context(.nv-heading) {
      margin-inline-start: auto;
    }

    button {
      text-align: start;
    }

    i {
      font-size: 1.25em;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddButtonComponent {
  /** Translated. */
  readonly text = input.required<string>();
}

/**
 * Removes a part from the form; goes into that part's title. The second half of a double tap would hit the next part.
 */
@Component({
  selector: 'app-remove-button',
  imports: [TranslatePipe],
  template: `
    @let text = 'btn_Remove' | translate;
    <button
      type="button"
      class="nv-more"
      [attr.aria-label]="text + ' ' + name()"
      (click)="$event.detail > 1 && $event.stopPropagation()"
    >
      <i class="owicon-trash" aria-hidden="true"></i>{{ text }}
    </button>
  `,
  styles: `
    :host {
      margin-inline-start: auto;
    }

    i {
      font-size: 1.25em;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RemoveButtonComponent {
  /** What is removed, for screen readers. */
  readonly name = input.required<string>();
}
