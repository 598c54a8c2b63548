import { inject } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { refusalText } from '#core/functions/reply-codes';
import { sameMeaning } from '#core/functions/same-data';

/** What the user is told when somebody else was first. */
export const CHANGED_MEANWHILE = 'This has changed in the meantime. Please look at it again.';

/**
 * Returns the function to call before a tap on a shown record is sent, such as "Approve": it resolves with whether the
 * record is still as the user has seen it. If it isn't, or can't be read, the user is told, and nothing must be sent.
 * Call it in an injection context.
 */
export function stillAsShown(): <Seen>(
  /** What the user decides on, such as a booking's status and price. */
  seen: Seen,
  /** Reads the record, shows it as it is now, and resolves with the same of it. Nothing if the user was told why not. */
  readAgain: () => Promise<Seen | undefined>,
) => Promise<boolean> {
  const alerts = inject(NotificationService);
  return async (seen, readAgain) => {
    try {
      const now = await readAgain();
      if (now === undefined) return false;
      if (sameMeaning(seen, now)) return true;
      await alerts.showInfo(CHANGED_MEANWHILE);
    } catch (error) {
      await alerts.showRequestError(refusalText(error));
    }
    return false;
  };
}
