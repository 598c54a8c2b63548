import { computed, Directive, input } from '@angular/core';

/** Greys out and disables an element while the value is 0. */
@Directive({
  selector: '[greyScale]',
  host: { '[class.grey-scale]': 'grey()', '[inert]': 'grey()' },
})
export class GreyScaleDirective {
  /** 0, false or an empty text greys the element out; no value doesn't. */
  readonly greyScale = input<unknown>();

  protected readonly grey = computed(() => {
    const value = this.greyScale();
    return value != null && Number(value) === 0;
  });
}
