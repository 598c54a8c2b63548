import { Directive, input } from '@angular/core';

/**
 * Marks a box of Ionic as refused by the check of its form. At each blur Ionic resets its own classes (`ion-`) to match
 * those of a form control (`ng-`), so that a box without a control needs both.
 */
@Directive({
  selector: '[appRefused]',
  host: {
    '[class.ion-invalid]': 'appRefused()',
    '[class.ion-touched]': 'appRefused()',
    '[class.ng-invalid]': 'appRefused()',
    '[class.ng-touched]': 'appRefused()',
  },
})
export class RefusedDirective {
  readonly appRefused = input.required<boolean>();
}
