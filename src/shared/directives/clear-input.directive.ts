import { Directive } from '@angular/core';

/** Lets the Tab key skip the button that empties a text field. */
@Directive({ selector: 'ion-input[clearInput]', host: { '(focusin)': 'passOver($event)' } })
export class ClearInputDirective {
  protected passOver({ currentTarget }: FocusEvent): void {
    const button = (currentTarget as HTMLElement).querySelector('.input-clear-icon');
    button?.setAttribute('tabindex', '-1');
  }
}
