import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { BackgroundRequest } from '#core/account/background-request';
import { SessionNumber } from '#core/account/session-number';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { OnlineColor } from '#core/constants/layout';
import { ResponseCode } from '#core/constants/response-code';
import { CheckInKind } from '#core/constants/user-codes';
import { CommunicationService } from '#core/events/communication.service';
import { LoadingService } from '#core/feedback/loading.service';
import { randomColour } from '#core/functions/colours';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode } from '#core/functions/reply-codes';
import type { UserProfile } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { LeadAnalytics } from '#domain/leads/lead-analytics';
import { LeadOffers } from './lead-offers';

/** The agent as colleagues see them, and whether new leads may come. */
@Injectable({ providedIn: 'root' })
export class OnlineState {
  private readonly announcements = inject(AnnouncementService);
  private readonly analytics = inject(LeadAnalytics);
  private readonly offers = inject(LeadOffers);
  private readonly loading = inject(LoadingService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly events = inject(CommunicationService);
  private readonly session = inject(SessionNumber);
  private readonly router = inject(Router);
  private readonly ground = signal<string>(OnlineColor.OFFLINE);

  private readonly reading = new BackgroundRequest(
    () => this.announcements.isOnline(),
    ({ AgentLists }) => this.take(AgentLists?.[0]),
  );

  readonly userProfile = computed(() => this.globals.UserProfile);
  readonly isOnline = computed(() => !!this.userProfile()?.IsOnline);
  /** The organisation has its agents go online and offline. */
  readonly enableCheckIn = computed(
    () => this.globals.isCRMApplicable() && this.globals.isCheckInApplicable(),
  );
  /** The background of the initials that replace a missing picture. */
  readonly ProfileColor = this.ground.asReadonly();

  /** Reads the agent's profile. Prospects and users of the agent portal have none. */
  async setUserIsOnline(): Promise<void> {
    if (!this.globals.fromPelwick && !this.rights.isProspect()) await this.reading.send();
  }

  /** Goes online or offline. The switch shows the result. */
  readonly onCheckInOut = oneAtATime(async (control: HTMLInputElement) => {
    try {
      if (this.userProfile()) await this.change(this.isOnline() ? CheckInKind.OUT : CheckInKind.IN);
    } catch (error) {
      void this.setUserIsOnline(); // The service may have done it all the same.
      throw error;
    } finally {
      control.checked = this.isOnline();
    }
  });

  private async take(profile?: UserProfile): Promise<void> {
    if (!profile) return;
    if (!profile.ProfilePic) this.ground.set(randomColour());
    await this.globals.saveUserProfile(profile);
  }

  private async change(kind: CheckInKind): Promise<void> {
    const session = this.session.current;
    this.analytics.createGA(kind, this.router.url);
    const reply = await this.loading.during(this.announcements.checkInOut(kind));
    const profile = this.userProfile();
    if (!hasCode(reply, ResponseCode.PASS) || !profile || !this.session.isCurrent(session)) return;
    this.reading.cancel(); // its reply may be older than this change
    await this.globals.saveUserProfile({ ...profile, IsOnline: kind === CheckInKind.IN });
    if (kind === CheckInKind.OUT) {
      this.events.setCheckInOut(kind);
      this.offers.clearTimer();
    }
    void this.offers.getOfferedLeads();
  }
}
