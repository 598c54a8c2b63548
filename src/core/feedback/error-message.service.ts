import { inject, Injectable } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { withoutQueries } from '#core/functions/texts';
import { Network } from '#core/platform/network';

/** The texts about a failure for the user and for the error log. */
@Injectable({ providedIn: 'root' })
export class ErrorMessageService {
  private readonly network = inject(Network);

  /** For a failure of the app itself. */
  getClientMessage(): string {
    return this.network.online() ? GenericErrorMessage : 'No Internet Connection';
  }

  /** For a failed request. An alert shows the general text instead: this one names an address. */
  getServerMessage(error?: { message?: string } | null): string {
    return withoutQueries(error?.message ?? '') || GenericErrorMessage;
  }

  getClientStack(error?: { stack?: string } | null): string {
    return error?.stack ?? 'Unexpected';
  }
}
