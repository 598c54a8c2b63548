import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import type { NotificationSettingsReply } from '#core/account/sign-in-records';
import { ResponseCode } from '#core/constants/response-code';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { accepted, hasCode, refusalText, RefusedError } from '#core/functions/reply-codes';
import type { FilterProject } from '#core/models/filter-lists';
import type { NotificationSettings } from '#core/models/user-record';
import { FilterService } from '#domain/leads/filter.service';
import { load } from '#shared/page/load';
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

  /** Settings on screen can be used while they are reloaded. */
  private readonly stored = load(() => this.read(), {
    loader: (): boolean => !this.known(),
    onError: (error) => this.tellFailure(error),
  });
  private readonly known = this.stored.value;

  /** Nothing until it was read. */
  readonly notificationData = computed(() => this.known()?.settings);
  readonly projectList = computed(() => {
    const known = this.known();
    return known ? groupPropertyList(known.projects, known.settings.Property) : [];
  });
  /** There is nothing to show, and it has to be read again. */
  readonly isMissing = computed(() => this.stored.failed() && !this.known());

  constructor() {
    // Another organisation has other projects.
    const sessions = this.auth.isLoginOrLogout().pipe(takeUntilDestroyed());
    sessions.subscribe(() => this.stored.reset());
  }

  /** Reads projects and settings. After a failure those from before stay. */
  async getPropertyData(): Promise<void> {
    await this.stored.run();
  }

  /** Switches a kind of notices on or off, and saves. The switch stays where the user put it, whatever the reply. */
  async updatePush(kind: NoticeKind): Promise<void> {
    const known = this.known();
    if (!known) return;
    const changed = { ...known.settings, [kind]: !known.settings[kind] };
    const isSilent = changed.DisableAlerts && changed.DisableAnnouncements;
    const settings = isSilent ? { ...changed, Property: [] } : changed;
    this.stored.set({ ...known, settings });

    const request = firstValueFrom(this.auth.setnotificationsetting(settings));
    const reply = await this.loading.during(request).catch(() => undefined);
    if (!hasCode(reply, ResponseCode.PASS)) await this.alerts.showError(reply?.Message);
  }

  private async read(): Promise<Known> {
    const projects = (await this.filters.allProjects()) ?? [];
    const reply = await firstValueFrom(this.auth.getnotificationsetting());
    return { projects, settings: settingsOf(accepted(reply)) };
  }

  /** A failed reload shows no message while there are settings on screen, unless the service refused. */
  private async tellFailure(error: unknown): Promise<void> {
    if (error instanceof RefusedError || !this.known())
      await this.alerts.showError(refusalText(error));
  }
}

function settingsOf(reply: NotificationSettingsReply): NotificationSettings {
  return {
    DisableAlerts: !!reply.DisableAlerts,
    DisableAnnouncements: !!reply.DisableAnnouncements,
    Property: Array.isArray(reply.Property) ? reply.Property : [],
  };
}
