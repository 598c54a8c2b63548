import { InjectionToken, type Type } from '@angular/core';
import type { TwoFactorClick } from '#core/constants/user-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { ReissuableBooking, ReissueSummary } from '#core/models/reissue';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';

/** What a button of the two-factor modal asks for. */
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
  /** Not a modal: the tower overview shows it in a panel, and listens to its `componentClose`. */
  unitDetails: { asComponent: boolean; fullscreen: boolean; unitIdInput: Id; propertyIdInput: Id };
  visitorForm: {
    selectedProjectId: Id;
    viewAsModal: boolean;
    /** The unit that the visitor enquires about, and how many units one may name. */
    unitInterestInfo?: { unitId: Id; unitName: string; maxUnit?: number };
    /** The record of the unit that the visitor reserves. */
    reserveUnitInfo?: { Id: Id };
  };
  /** Books a unit, or edits its booking. Open it with the style class "modal-large". */
  bookingForm: {
    /** The reply to the look-up of the unit or booking. */
    found: { UnitDetail?: { Id: Id } | null; BookingDetails?: { Id: Id } | null };
    /** The ballot from which a new booking is made. */
    data?: { BallotId: Id; BallotNumber?: string };
    /** Called when a document of a stored booking has changed, which doesn't wait for the form to be saved. */
    onDocumentChange?: (slot: DocumentSlot) => void;
  };
  /** The stored versions of one document of a booking, for a form that is a modal itself. */
  bookingDocVersion: { fileConfig: { Id?: Id | null }; bookingId: Id; unitName: string };
  /**
   * A booking's reissue dates. `onChange` is called with the new summary after each change, and `onFailure` after one
   * that was refused or had no reply: the dates may be others by now.
   */
  bookingReissue: {
    booking: ReissuableBooking;
    onChange: (changes: ReissueSummary) => void;
    onFailure: () => void;
  };
}

export type ModalPageName = keyof ModalPageInputs;

/** Loads each of these pages when it is first opened. The app provides the table, since `core` can't import pages. */
export type ModalPages = Record<ModalPageName, () => Promise<Type<unknown>>>;

export const MODAL_PAGES = new InjectionToken<ModalPages>('pages that open as modals');
