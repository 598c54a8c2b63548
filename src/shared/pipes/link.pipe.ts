import { Pipe, type PipeTransform } from '@angular/core';

/** Links with phone numbers or e-mail addresses open no page: a new window would stay empty. */
const PAGE_LINKS = 'a[href]:not([href^="tel:" i], [href^="mailto:" i])';

/** Markup of the service in which pages open beside the app, not in its place. Bind it to [innerHTML], which cleans it. */
@Pipe({ name: 'link' })
export class LinkPipe implements PipeTransform {
  transform(markup?: string | null): string {
    if (!markup || !/<a\s/i.test(markup)) return markup ?? '';
    const page = new DOMParser().parseFromString(markup, 'text/html');
    for (const link of page.querySelectorAll(PAGE_LINKS)) {
      link.setAttribute('target', '_blank');
      link.setAttribute('rel', 'noopener noreferrer');
    }
    return page.body.innerHTML;
  }
}
