import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../../core/account/auth.service';
import type { NotificationSettingsReply } from '../../../core/account/sign-in-records';
import { ResponseCode } from '../../../core/constants/response-code';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import type { NotificationSettings } from '../../../core/models/user-record';
import { FilterService, type FilterProject } from '../../../domain/leads/filter.service';
import { groupPropertyList } from './project-choices';

/** The two kinds of notices, by the field that switches them off. */
export type NoticeKind = 'DisableAlerts' | 'DisableAnnouncements';

interface Known {
  readonly settings: NotificationSettings;
  readonly projects: readonly FilterProject[];
}

/** Which notices reach the user by push. They can't be changed before they were read. */
@Injectable()
export class PushSettings {
  private readonly auth = inject(AuthService);
  private readonly filters = inject(FilterService);
  private readonly loading = inject(LoadingService);
  private readonly alerts = inject(NotificationService);

  private readonly known = signal<Known | undefined>(undefined);
  private readonly hasFailed = signal(false);
  /** Counts readings and changes: a reply that is older than the last of them says nothing new. */
  private turn = 0;

  /** Nothing until it was read. */
  readonly notificationData = computed(() => this.known()?.settings);
  readonly projectList = computed(() => {
    const known = this.known();
    return known ? groupPropertyList(known.projects, known.settings.Property) : [];
  });
  /** There is nothing to show, and it has to be read again. */
  readonly isMissing = computed(() => this.hasFailed() && !this.known());

  constructor() {
    inject(DestroyRef).onDestroy(() => this.turn++);
    // Another organisation has other projects.
    const sessions = this.auth.isLoginOrLogout().pipe(takeUntilDestroyed());
    sessions.subscribe(() => this.known.set(undefined));
  }

  /** Reads projects and settings. After a failure those from before stay. */
  async getPropertyData(): Promise<void> {
    const turn = ++this.turn;
    this.hasFailed.set(false);
    const projects = await this.filters.allProjects().catch(() => undefined);
    const reply = projects && (await this.getNotificationSetting());
    if (turn !== this.turn) return;
    if (projects && reply?.Code === ResponseCode.PASS)
      return this.known.set({ projects, settings: settingsOf(reply) });
    this.hasFailed.set(true);
    // Nobody has to know that what is on screen couldn't be read again.
    if (reply || !this.known()) await this.alerts.showError(reply?.Message);
  }

  /** Switches a kind of notices on or off, and saves. The switch stays where the user put it, whatever the reply. */
  async updatePush(kind: NoticeKind): Promise<void> {
    const known = this.known();
    if (!known) return;
    this.turn++;
    const changed = { ...known.settings, [kind]: !known.settings[kind] };
    const isSilent = changed.DisableAlerts && changed.DisableAnnouncements;
    const settings = isSilent ? { ...changed, Property: [] } : changed;
    this.known.set({ ...known, settings });

    void this.loading.showLoading();
    const request = firstValueFrom(this.auth.setnotificationsetting(settings));
    const reply = await request.catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS) await this.alerts.showError(reply?.Message);
  }

  private async getNotificationSetting(): Promise<NotificationSettingsReply | undefined> {
    // What is on screen already may be used while it is read again.
    if (!this.known()) void this.loading.showLoading();
    const reply = await firstValueFrom(this.auth.getnotificationsetting()).catch(() => undefined);
    void this.loading.hideLoading();
    return reply;
  }
}

function settingsOf(reply: NotificationSettingsReply): NotificationSettings {
  return {
    DisableAlerts: !!reply.DisableAlerts,
    DisableAnnouncements: !!reply.DisableAnnouncements,
    Property: Array.isArray(reply.Property) ? reply.Property : [],
  };
}
