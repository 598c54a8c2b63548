import { inject, Injectable } from '@angular/core';
import { GaService } from '#core/analytics/ga.service';
import { leadEvents, type LeadEventKind } from './lead-events';

/** Reports what users do with leads and in the menu. The shell uses it without `LeadService`. */
@Injectable({ providedIn: 'root' })
export class LeadAnalytics {
  private readonly analytics = inject(GaService);

  /** Reports what the user did at an address; kinds that analytics doesn't know send nothing. */
  createGA(
    kind: LeadEventKind,
    screenPath: string,
    additionalInformation = '',
    additionalInformation2 = '',
  ): void {
    const event = leadEvents.get(kind);
    if (event)
      this.analytics.report({
        ...event,
        screenPath,
        additionalInformation,
        additionalInformation2,
      });
  }
}
