import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MoreCardsComponent } from '#shared/page/more-cards.component';
import { Timeline } from '../state/timeline';
import { TimelineEventComponent } from './timeline-event.component';

/** The lead's life cycle: a card of events for each day, then its previous interest. */
@Component({
  selector: 'app-timeline-tab',
  imports: [MoreCardsComponent, TimelineEventComponent],
  templateUrl: './timeline-tab.component.html',
  styleUrl: './timeline-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimelineTabComponent {
  protected readonly timeline = inject(Timeline);
}
