import { InjectionToken, type Type } from '@angular/core';
import type { TwoFactorClick } from '../constants/user-codes';
import type { Id } from '../models/id';

/** What a button of the two-factor modal is about. */
export interface TwoFactorClickData {
  secret?: string;
  accountName?: string;
  /** The text to copy. */
  text?: string;
}

/** The pages that others open as a modal, each with its inputs. */
export interface ModalPageInputs {
  twoFactor: {
    OTPOnly?: boolean;
    otpExpired?: boolean;
    storeClickCallback?: (click: TwoFactorClick, data?: TwoFactorClickData) => unknown;
  };
  visitorForm: { selectedProjectId: Id; viewAsModal: boolean };
}

export type ModalPageName = keyof ModalPageInputs;

/** Loads each of these pages when it is first opened. The app provides the table, since nothing here may know a page. */
export type ModalPages = Record<ModalPageName, () => Promise<Type<unknown>>>;

export const MODAL_PAGES = new InjectionToken<ModalPages>('pages that open as modals');
