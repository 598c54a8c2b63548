import { inject, Injectable } from '@angular/core';
import { CommunicationService } from '../../../core/events/communication.service';
import { SharedWish, whileShown } from './while-shown';

@Injectable({ providedIn: 'root' })
class BubbleHidden extends SharedWish {
  constructor() {
    const events = inject(CommunicationService);
    super((hidden) => events.setHideOrShowPeristentNotification(!hidden));
  }
}

/** For the creation of a page that needs its bottom edge: the bubble of offered leads keeps away from it. */
export function withoutOfferBubble(): void {
  whileShown(inject(BubbleHidden).make);
}
