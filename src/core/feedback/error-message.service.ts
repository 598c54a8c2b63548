import { inject, Injectable } from '@angular/core';
import { GenericErrorMessage } from '#core/constants/response-code';
import { Network } from '#core/platform/network';

/** The texts about a failure for the user and for the error log. */
@Injectable({ providedIn: 'root' })
export class ErrorMessageService {
  private readonly network = inject(Network);

  /** For a failure of the app itself. */
  getClientMessage(): string {
    return this.network.online() ? GenericErrorMessage : 'No Internet Connection';
  }

  getClientStack(error?: { stack?: string } | null): string {
    return error?.stack ?? 'Unexpected';
  }
}
