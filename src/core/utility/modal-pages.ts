import { InjectionToken, type Type } from '@angular/core';

/** Pages that others open as a modal window. */
export type ModalPageName = 'twoFactor' | 'visitorForm';

/** Loads each of these pages when it is first opened. The app provides the table, since nothing here may know a page. */
export type ModalPages = Record<ModalPageName, () => Promise<Type<unknown>>>;

export const MODAL_PAGES = new InjectionToken<ModalPages>('pages that open as modal windows');
