import { inject, Injectable } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import type { ModalResult } from '#core/modals/modals';
import { TwoFactorModal } from '#core/modals/two-factor-modal';
import { GlobalService } from '#core/state/global.service';
import { WayOut } from './way-out';

type Answer = ModalResult<{ otpVerified: boolean }>;

/** Asks for the second factor. A user who cancels is signed out. */
@Injectable({ providedIn: 'root' })
export class SecondFactor {
  private readonly globals = inject(GlobalService);
  private readonly modal = inject(TwoFactorModal);
  private readonly wayOut = inject(WayOut);

  /**
   * Asks for the second factor that this code of the service requires. True after a right code; false also when nothing
   * could be asked.
   */
  async ask(code: string | undefined): Promise<boolean> {
    const { data } = await this.answerTo(code);
    if (data?.otpVerified === false) await this.wayOut.signOut();
    return !!data?.otpVerified;
  }

  private answerTo(code: string | undefined): Promise<Answer> {
    return new Promise((resolve, reject) => {
      const noAnswer = () => {
        if (!this.globals.isOTPModalOpen) resolve({});
      };
      this.open(code, resolve).then(noAnswer, reject);
    });
  }

  private async open(code: string | undefined, onClose: (answer: Answer) => void): Promise<void> {
    switch (code) {
      case ResponseCode.TWOFA_SETUP:
        return this.modal.openSetup(onClose);
      case ResponseCode.TWOFA_OTP:
      case ResponseCode.TWOFA_OTP_EXPIRED:
        return this.modal.openCode(onClose, code === ResponseCode.TWOFA_OTP_EXPIRED);
    }
  }
}
