import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '#core/events/communication.service';
import { SharedSwitch, whileShown, whileShownIf } from './while-shown';

@Injectable({ providedIn: 'root' })
class BubbleHidden extends SharedSwitch {
  constructor() {
    const events = inject(CommunicationService);
    super((hidden) => events.setHideOrShowPeristentNotification(!hidden));
  }
}

/** Hides the bubble of offered leads while the calling page is on screen. Call it in an injection context. */
export function withoutOfferBubble(): void {
  whileShown(inject(BubbleHidden).hold);
}

/** The same, but only while a condition holds. Call it in an injection context. */
export function withoutOfferBubbleWhile(condition: () => boolean): void {
  whileShownIf(condition, inject(BubbleHidden).hold);
}
