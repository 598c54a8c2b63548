import { changed } from './network';
import { sweep, test } from './sweep';
import { Tour } from './tour';

/** Logs an error if it runs, and can be found if it is only text in the page. */
const MARKUP = '<img src=data:, onerror=console.error(`markup_ran`)>';
/** Fields that people write, even when they contain a single word. */
const WRITTEN = /(?<!Field|User|Org)Name$|Title|Label|Html|Body|Description|Remark|Text$/;
/** Dates, colours, addresses and JSON, which would stop a page from drawing the texts around them. */
const NOT_PROSE = /^([[{/#]|https?:|\d{4}-|owicon)/;

function withMarkup(value: unknown, field = ''): unknown {
  if (typeof value === 'string') {
    const isProse = WRITTEN.test(field) || (/\w \w/.test(value) && !NOT_PROSE.test(value));
    return value && isProse ? value + MARKUP : value;
  }
  if (Array.isArray(value)) return value.map((one) => withMarkup(one, field));
  if (!value || typeof value !== 'object' || field === 'AppLocale') return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => [name, withMarkup(one, name)]),
  );
}

// The security policy is a second line of defence, and would hide a gap in the first.
test.use({ bypassCSP: true });

sweep('markup', { bothLayouts: true }, (page, user, screens) =>
  Tour.through(page, user, screens, async (tour, screen) => {
    // On all screens on the way, since pages pass records to the next.
    tour.network.troubleFor = () => changed(withMarkup);
    await tour.goTo(screen);
    if (await page.locator('[onerror]').count())
      tour.note('a handler from the service stands in the page');
  }),
);
