import { barriers } from '../screen';
import { bareKeys, brokenTexts, missingFrame } from './checks';
import { sweep } from './sweep';
import { Tour } from './tour';

sweep('sound', { everyUser: true, bothLayouts: true }, (page, user, screens) =>
  Tour.through(page, user, screens, async (tour, screen) => {
    await tour.goTo(screen);
    const view = tour.view(screen);
    tour.note(
      ...(await tour.alerts.allInnerTexts()).map((text) => `an alert says ${JSON.stringify(text)}`),
      ...(await bareKeys(page)),
      ...(await brokenTexts(view)),
      ...(await missingFrame(view, screen)),
      ...(await barriers(page)),
    );
  }),
);
