import { HttpErrorResponse } from '@angular/common/http';
import { type ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { NotificationEndpoints } from '#core/constants/endpoints/notification-endpoints';
import { ErrorLog } from './error-log';
import { ErrorMessageService } from './error-message.service';
import { LoadingService } from './loading.service';
import { isMissingFile, NewRelease } from './new-release';
import { NotificationService } from './notification.service';

/** Failures of Ionic without consequence, each as older and newer engines word it. */
const ignoreErrors = [
  ['transform', 'undefined'],
  ['transition', 'undefined'],
  ['getPage', 'null'],
].flatMap(([name, of]) => [
  `Cannot read property '${name}' of ${of}`,
  `Cannot read properties of ${of} (reading '${name}')`,
]);

/** Requests that the app repeats by itself; the user isn't told when one fails. */
const silentModeApis: readonly string[] = [
  NotificationEndpoints.ENDPOINT_UNREAD_ANNOUNCEMENT_COUNT,
];

/** Handles all other errors: takes back a `showLoading` and tells the user. */
@Injectable({ providedIn: 'root' })
export class GlobalErrorHandler implements ErrorHandler {
  // The services need others that may fail while they are made, so they wait for the first error.
  private readonly injector = inject(Injector);

  handleError(thrown: unknown): void {
    if (isMereReport(thrown)) return;
    const error = unwrap(thrown);
    const message = messageOf(error);
    void this.injector.get(LoadingService).hideLoading();
    if (ignoreErrors.some((text) => message.includes(text))) return;
    if (silentModeApis.some((endpoint) => message.includes(endpoint))) return;
    // A failure of the alert itself would come back here, again and again.
    this.tell(error).catch(() => undefined);
    this.injector.get(ErrorLog).write(message, this.stackOf(error));
  }

  private tell(error: unknown): Promise<void> {
    const notifications = this.injector.get(NotificationService);
    const messages = this.injector.get(ErrorMessageService);
    if (isMissingFile(error)) return this.tellOfMissingFile();
    // Its own message is an address with a status: nothing that a user understands.
    if (error instanceof HttpErrorResponse) return notifications.showGenericError();
    return notifications.showError(messages.getClientMessage());
  }

  private async tellOfMissingFile(): Promise<void> {
    if (await this.injector.get(NewRelease).offerReload()) return;
    const message = this.injector.get(ErrorMessageService).getClientMessage();
    await this.injector.get(NotificationService).showError(message);
  }

  private stackOf(error: unknown): string {
    if (error instanceof HttpErrorResponse) return '';
    return this.injector.get(ErrorMessageService).getClientStack(error as Error | null);
  }
}

/**
 * Browsers also report what isn't a failure of the app: errors in third-party scripts, and elements that changed size
 * again while being measured. Such reports come without an error.
 */
function isMereReport(thrown: unknown): boolean {
  return thrown instanceof Error && thrown.cause instanceof ErrorEvent && !thrown.cause.error;
}

/** The failure itself, where it comes wrapped as an unhandled rejection. */
function unwrap(thrown: unknown): unknown {
  const { rejection, reason } = (thrown ?? {}) as { rejection?: unknown; reason?: unknown };
  return rejection ?? reason ?? thrown;
}

function messageOf(error: unknown): string {
  if (typeof error === 'string') return error;
  return (error as { message?: string } | null | undefined)?.message ?? '';
}
