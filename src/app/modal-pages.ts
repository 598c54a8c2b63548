import type { ModalPages } from '../core/utility/modal-pages';

/** Pages that others open as modals, each loaded when it is first opened. */
export const modalPages: ModalPages = {
  twoFactor: () =>
    import('../pages/auth/two-factor/two-factor.component').then(
      (file) => file.NvTwoFactorComponent,
    ),
  fileViewer: () =>
    import('../pages/file-viewer/file-viewer.page').then((file) => file.FileViewerPage),
  unitDetails: () =>
    import('../pages/esales/unit-details/unit-details.page').then((file) => file.UnitDetailsPage),
  bookingForm: () => import('./placeholder/placeholder.page').then((file) => file.PlaceholderPage),
  visitorForm: () => import('./placeholder/placeholder.page').then((file) => file.PlaceholderPage),
};
