import {
  createComponent,
  DestroyRef,
  Directive,
  ElementRef,
  EnvironmentInjector,
  inject,
} from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

/** Shows a ripple that spreads over the element from where it is touched. */
@Directive({
  selector: '[rippleEffect]',
  host: { class: 'ion-activatable', '[style.position]': '"relative"' },
})
export class RippleEffectDirective {
  constructor() {
    const ripple = createComponent(IonRippleEffect, {
      environmentInjector: inject(EnvironmentInjector),
    });
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.append(
      ripple.location.nativeElement as HTMLElement,
    );
    inject(DestroyRef).onDestroy(() => ripple.destroy());
  }
}
