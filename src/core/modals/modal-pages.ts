import { InjectionToken, type Type } from '@angular/core';
import type { TwoFactorClick } from '#core/constants/user-codes';
import type { Id } from '#core/models/id';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';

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
  /** Open it with the style class "modal-full-screen". */
  fileViewer: { files: readonly ViewerFile[]; options?: FileViewerOptions; viewAsModal: true };
  /** Not a modal: the tower overview shows it in a panel, and hears its `componentClose`. */
  unitDetails: { asComponent: boolean; fullscreen: boolean; unitIdInput: Id; propertyIdInput: Id };
  visitorForm: {
    selectedProjectId: Id;
    viewAsModal: boolean;
    /** The unit that the visitor enquires about, and how many units one may name. */
    unitInterestInfo?: { unitId: Id; unitName: string; maxUnit?: number };
    /** The record of the unit that the visitor reserves. */
    reserveUnitInfo?: { Id: Id };
  };
  /** Books the unit that `BookingService` has looked up last, or edits its booking. Open it with the style class "modal-large". */
  bookingForm: { bookingId?: Id; data?: { BallotId: Id; BallotNumber?: string } };
  /** The stored versions of one document of a booking, for a form that is a modal itself. */
  bookingDocVersion: { fileConfig: { Id?: Id | null }; bookingId: Id };
  /** The reissue dates of the booking that `BookingService` holds. Its changes go into that booking. */
  bookingReissue: Record<string, never>;
}

export type ModalPageName = keyof ModalPageInputs;

/** Loads each of these pages when it is first opened. The app provides the table, since nothing here may know a page. */
export type ModalPages = Record<ModalPageName, () => Promise<Type<unknown>>>;

export const MODAL_PAGES = new InjectionToken<ModalPages>('pages that open as modals');
