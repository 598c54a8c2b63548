import { Directive, ElementRef, inject } from '@angular/core';

/** A picture that is fetched when it comes near the visible part, and fades in when it is there. */
@Directive({
  selector: 'img[appPicture]',
  host: { class: 'nv-picture', loading: 'lazy', decoding: 'async' },
})
export class PictureDirective {
  constructor() {
    const picture = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement;
    // Not through the template, which doesn't care.
    picture.addEventListener('load', () => picture.classList.add('nv-loaded'));
  }
}
