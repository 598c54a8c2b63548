import { inject, Injectable } from '@angular/core';
import { environment } from '#core/environment/environment';
import type { AnalyticsEvent } from '#core/models/analytics-event';
import { DataLayer } from '#core/platform/data-layer';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { analyticsRecords, type AnalyticsSender, textHash } from './analytics-records';

/** Reports screen views and user actions to analytics, without naming the user. */
@Injectable({ providedIn: 'root' })
export class GaService {
  private readonly dataLayer = inject(DataLayer);
  private readonly global = inject(GlobalService);
  private readonly rights = inject(Rights);

  /** Reports an event with what all have in common: the kind of user and the organisation's region. */
  report(event: Omit<AnalyticsEvent, 'userType' | 'orgRegionSetting'>): void {
    this.setDataLayerForAnalytics({
      ...event,
      userType: this.global.fromPelwick ? 'Pelwick' : 'In-App',
      orgRegionSetting: String(this.global.orgSettings.Region ?? ''),
    });
  }

  /** Reports an event as it is; without the analytics script nothing happens. */
  setDataLayerForAnalytics(event: AnalyticsEvent): void {
    const clientId = this.dataLayer.clientId();
    if (clientId) this.dataLayer.push(...analyticsRecords(event, this.sender(clientId)));
  }

  /** A hash of a text, the same each time. */
  generateHash(text: string): number | string {
    return textHash(text);
  }

  private sender(clientId: string): AnalyticsSender {
    const user = this.global.User;
    const name = this.rights.isProspect() ? 'ProspectUser' : user?.UserName;
    return {
      clientId,
      userId: this.generateHash(name ?? ''),
      orgName: user?.OrgName ?? '',
      appVersion: environment.appVersion,
    };
  }
}
