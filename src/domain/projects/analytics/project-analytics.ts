import { inject, Injectable } from '@angular/core';
import { GaService } from '../../../core/analytics/ga.service';
import { AnalyticsValue } from '../../../core/constants/analytics/analytics-screens';
import type { AnalyticsEvent } from '../../../core/models/analytics-event';
import { GlobalService } from '../../../core/state/global.service';

/** What an event of a project screen tells besides what is the same for all. */
type ProjectEvent = Omit<AnalyticsEvent, 'appEventValue' | 'userType' | 'orgRegionSetting'>;

/** Reports what users do on project screens. */
@Injectable({ providedIn: 'root' })
export class ProjectAnalytics {
  private readonly analytics = inject(GaService);
  private readonly globals = inject(GlobalService);

  /** Organisations without a region report nothing. */
  send(event: ProjectEvent): void {
    const region = this.globals.orgSettings.Region;
    if (region == null) return;
    this.analytics.setDataLayerForAnalytics({
      ...event,
      appEventValue: AnalyticsValue.DEFAULT,
      userType: this.globals.fromPelwick ? 'Pelwick' : 'In-App',
      orgRegionSetting: String(region),
    });
  }
}
