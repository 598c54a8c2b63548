import type { ModalPages } from '#core/modals/modal-pages';

/** Pages that others open as modals, each loaded when it is first opened. */
export const modalPages: ModalPages = {
  twoFactor: () =>
    import('#pages/auth/two-factor/two-factor.component').then((file) => file.NvTwoFactorComponent),
  fileViewer: () =>
    import('#pages/file-viewer/file-viewer.page').then((file) => file.FileViewerPage),
  unitDetails: () =>
    import('#pages/esales/unit-details/unit-details.page').then((file) => file.UnitDetailsPage),
  bookingForm: () =>
    import('#pages/esales/booking-detail/booking-detail.page').then(
      (file) => file.BookingDetailPage,
    ),
  bookingDocVersion: () =>
    import('#pages/esales/booking-doc-version/booking-doc-version.page').then(
      (file) => file.BookingDocVersionPage,
    ),
  bookingReissue: () =>
    import('#pages/esales/booking-reissue/booking-reissue.page').then(
      (file) => file.BookingReissuePage,
    ),
  visitorForm: () =>
    import('#pages/esales/e-signin-form/e-signin-form.page').then((file) => file.ESigninFormPage),
};
