import { DestroyRef, Directive, ElementRef, inject, input, signal } from '@angular/core';

/** Half a screen around the visible part, and half a row around the visible part of a scrolling row. */
const nearby = { rootMargin: '50%', scrollMargin: '50%' };

/**
 * A picture that is fetched when it comes near the visible part, and fades in when it is there. The browser's own lazy
 * loading starts three screens away, which on a slow connection delays the pictures in view.
 */
@Directive({
  selector: 'img[appPicture]',
  host: { class: 'nv-picture', decoding: 'async', '[attr.src]': 'isNear() ? src() : null' },
})
export class PictureDirective {
  readonly src = input.required<string | undefined>();

  protected readonly isNear = signal(false);

  constructor() {
    const picture = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement;
    // Not through the template, which doesn't depend on it.
    picture.addEventListener('load', () => picture.classList.add('nv-loaded'));
    picture.addEventListener('error', () => picture.classList.remove('nv-loaded'));

    const observer = new IntersectionObserver((entries) => {
      if (!entries.at(-1)?.isIntersecting) return;
      observer.disconnect();
      this.isNear.set(true);
    }, nearby);
    observer.observe(picture);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
