import { inject, Injectable } from '@angular/core';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { ResponseCode } from '#core/constants/response-code';
import { TaskType } from '#core/constants/task-codes';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { delay } from '#core/functions/promises';
import { hasCode } from '#core/functions/reply-codes';
import { HttpService } from '#core/http/http.service';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { LeadAnalytics } from './lead-analytics';

/** A call or a message to a lead. */
export type Contact = [
  buyerId: Id,
  propertyId: Id | null | undefined,
  taskType: number,
  title: string,
  activityId?: Id,
];

/** What "AddTask" records: a task, or something that was carried out. */
const Recorded = { TASK: 0, ACTIVITY: 1 } as const;

/** For how many milliseconds the panel says that the call is being placed. */
const CALL_PLACED_TIME = 10_000;

const screenPaths: Partial<Record<number, string>> = {
  [TaskType.Email]: '/LeadEmail',
  [TaskType.Phone]: '/LeadCall',
  [TaskType.WhatsApp]: '/LeadWhatsapp',
};

/** The path under which analytics files a contact of this type. */
export function contactScreenPath(taskType: number): string {
  return screenPaths[taskType] ?? '';
}

/** Records calls and messages in a lead's history, and starts the calls that the server places. */
@Injectable({ providedIn: 'root' })
export class ContactLog {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);
  private readonly analytics = inject(LeadAnalytics);
  private readonly loading = inject(LoadingService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  /** Counts the calls, so that an earlier one's timer leaves a later one's panel alone. */
  private calls = 0;

  /** Records a contact in the background. Resolves when the request has ended; a failure shows no message. */
  async record(...contact: Contact): Promise<void> {
    const [, , taskType] = contact;
    this.report(taskType);
    const phoneLogsItself =
      taskType === TaskType.Phone && (await this.globals.dbget(Stored.hasCallLogPermission));
    if (!phoneLogsItself) await this.addActivity(...contact);
  }

  /** Creates a task from a logged call that isn't linked to one. */
  addTask(
    BuyerId: Id,
    PropertyId: Id | null | undefined,
    Type: number,
    Title: string,
    TaskActionId: Id,
    Completed: boolean,
  ): Promise<ServiceResponse> {
    this.report(Type);
    const task = { BuyerId, PropertyId, Type, Title, TaskActionId, Completed };
    const body = { ...task, Taskaction: Recorded.TASK };
    return this.http.postRequestPromise(LeadEndpointNames.AddTask, body);
  }

  /** Has the server place a call, under the call panel. Resolves when the request has ended, successfully or not. */
  async placeCall(...contact: Contact): Promise<true> {
    const call = ++this.calls;
    this.report(TaskType.Phone);
    await this.loading.showLoading({
      title: this.translation.translate('lbl_InitiatingCall'),
      body: this.translation.translate('mesg_CallInitiating'),
    });
    const reply = await this.addActivity(...contact);
    void this.loading.hideLoading(true);
    void this.tellOutcome(reply, call);
    return true;
  }

  private async tellOutcome(reply: ServiceResponse | undefined, call: number): Promise<void> {
    const refusal = reply?.Message || this.translation.translate('mesg_UnableToCall');
    if (!hasCode(reply, ResponseCode.PASS)) return this.toasts.presentToast(refusal);
    await this.loading.showLoading({
      title: this.translation.translate('lbl_InitiatedCall'),
      icon: 'owicon-ok-circled-o',
      backdropClose: true,
    });
    await delay(CALL_PLACED_TIME);
    if (call === this.calls) await this.loading.hideLoading(true);
  }

  /** Resolves with nothing when no reply came. */
  private addActivity(
    ...[BuyerId, PropertyId, Type, Title, ActivityId]: Contact
  ): Promise<ServiceResponse | undefined> {
    const body = { BuyerId, PropertyId, Type, Taskaction: Recorded.ACTIVITY, Title, ActivityId };
    return this.http.postRequestPromise(LeadEndpointNames.AddTask, body).catch(() => undefined);
  }

  private report(taskType: number): void {
    this.analytics.createGA(taskType, contactScreenPath(taskType));
  }
}
