import { SILENCE } from './network';
import { sweep } from './sweep';
import { Tour } from './tour';
import { EXPECTED_LOGS, NO_REPLIES, openInTrouble } from './troubles';

for (const [title, trouble] of Object.entries(NO_REPLIES))
  sweep(title, { bothLayouts: title === 'failed' }, async (page, user, screens) => {
    if (trouble === SILENCE) await page.clock.install();
    await Tour.through(
      page,
      user,
      screens,
      async (tour, screen) => void (await openInTrouble(tour, screen, trouble)),
      EXPECTED_LOGS,
    );
  });
