import type { Type } from '@angular/core';
import type { CanActivateFn, Route, Routes } from '@angular/router';
import { authGuard } from './guards/auth.guard';
import { loginGuard } from './guards/login.guard';
import { marketplaceGuard } from './guards/marketplace.guard';
import { pageRefreshGuard } from './guards/page-refresh.guard';
import { selectedProjectGuard } from './guards/selected-project.guard';
import { testRoutes } from './test-routes';

/** Loads a page when it is first opened. */
type PageLoader = () => Promise<Type<unknown>>;

/** Rows whose pages the same guards watch. */
function behind(canActivate: CanActivateFn[], pages: Record<string, PageLoader>): Route[] {
  return Object.entries(pages).map(([path, loadComponent]) => ({
    path,
    loadComponent,
    canActivate,
  }));
}

const unbuilt: PageLoader = () =>
  import('./placeholder/placeholder.page').then((file) => file.PlaceholderPage);
const projectList: PageLoader = () =>
  import('../pages/esales/project-list/project-list.page').then((file) => file.ProjectListPage);
const projectDetail: PageLoader = () =>
  import('../pages/esales/project-detail/project-detail.page').then(
    (file) => file.ProjectDetailPage,
  );
const eSigninForm = unbuilt;
const bookingDetail = unbuilt;
const unitInterestForm = unbuilt;

/** Every address of the app. Whatever else is asked for leads to the home screen. */
export const routes: Routes = [
  ...testRoutes,
  ...behind([loginGuard], {
    login: () => import('../pages/auth/login/login.page').then((file) => file.LoginPage),
    'forgot-password': () =>
      import('../pages/auth/forgot-password/forgot-password.page').then(
        (file) => file.ForgotPasswordPage,
      ),
    register: () =>
      import('../pages/auth/register/register.page').then((file) => file.RegisterPage),
  }),
  ...behind([], {
    'reset-password/:resetid': () =>
      import('../pages/auth/reset-password/reset-password.page').then(
        (file) => file.ResetPasswordPage,
      ),
  }),
  ...behind([authGuard], {
    home: unbuilt,
    settings: () =>
      import('../pages/list/settings/settings-list.page').then((file) => file.SettingsListPage),
    'lead-management': unbuilt,
    'lead-management/lead-search': unbuilt,
    'lead-management/lead-generate': unbuilt,
    'lead-management/lead-detail/:id': unbuilt,
    'schedule-reports': unbuilt,
    email: unbuilt,
    'email-attachment': unbuilt,
    notifications: unbuilt,
    'view-email': unbuilt,
    'project-list': projectList,
    'project-list/:id': projectList,
    'project-detail/:id': projectDetail,
    'project/:id/stack-plan/:stackid': unbuilt,
    'project/:id/site-plan/:siteid': unbuilt,
    'project/:id/floor-plan': unbuilt,
    'project/:id/unit-details/:unitid': unbuilt,
    approval: unbuilt,
    'inventory-status-detail/:id': unbuilt,
    'approval-search': unbuilt,
    'e-signin-form/:id': eSigninForm,
    'general-files': unbuilt,
    'my-transaction': unbuilt,
    'my-transaction-search': unbuilt,
    'sales-allprojects': unbuilt,
    'booking-detail-view/:bookingId': unbuilt,
    'booking-search': unbuilt,
    'booking-search-detail/:bookingId': unbuilt,
    'unit-interest-view/:unitInterestId': unbuilt,
    'ballot-form': unbuilt,
    'project/:id/ballots': unbuilt,
    'project/:id/stackplan-overview/:embed': unbuilt,
    'project/:id/stackplan-detail/:stackId': unbuilt,
    default: projectList,
  }),
  {
    path: 'marketproject-detail/:id',
    loadComponent: projectDetail,
    canActivate: [authGuard],
    data: { isMarketplace: true },
  },
  ...behind([authGuard, pageRefreshGuard], {
    pipeline: unbuilt,
    'unassigned-leads': unbuilt,
    'overdue-tasks': unbuilt,
    'leads-dashboard-detail': unbuilt,
    'leads-source-detail': unbuilt,
    'lost-leads-detail': unbuilt,
    'schedule-report-details': unbuilt,
    'notifications-drilldown': unbuilt,
    'esales-filter': () =>
      import('../shared/filter/esales-filter/esales-filter.page').then(
        (file) => file.EsalesFilterPage,
      ),
    contact: () => import('../pages/esales/contact/contact.page').then((file) => file.ContactPage),
    files: unbuilt,
    gallery: unbuilt,
    'project-info-detail': () =>
      import('../pages/esales/project-info-detail/project-info-detail.page').then(
        (file) => file.ProjectInfoDetailPage,
      ),
    'inventory-status': unbuilt,
    'file-viewer': unbuilt,
    'project-search': () =>
      import('../pages/esales/project-search/project-search.page').then(
        (file) => file.ProjectSearchPage,
      ),
    'switch-organisation': () =>
      import('../pages/list/switch-organisation/switch-organisation.page').then(
        (file) => file.SwitchOrganisationPage,
      ),
    profile: () => import('../pages/list/profile/profile.page').then((file) => file.ProfilePage),
    'change-password': () =>
      import('../pages/list/change-password/change-password.page').then(
        (file) => file.ChangePasswordPage,
      ),
    'switch-language': () =>
      import('../pages/list/switch-language/switch-language.page').then(
        (file) => file.SwitchLanguagePage,
      ),
    'email-signature': () =>
      import('../pages/list/email-signature/email-signature.page').then(
        (file) => file.EmailSignaturePage,
      ),
    'e-signin-form': eSigninForm,
    'sales-project': unbuilt,
    'sales-project-detail': unbuilt,
    'ballots-search': unbuilt,
  }),
  ...behind([authGuard, selectedProjectGuard], {
    'site-stack-plan': unbuilt,
    'unit-list': unbuilt,
    'unit-list-search': unbuilt,
    'map-detail': () =>
      import('../pages/esales/map-detail/map-detail.page').then((file) => file.MapDetailPage),
    'floor-plan-compare': unbuilt,
    calculator: unbuilt,
    'booking-detail': bookingDetail,
    'booking-detail/:bookingId': bookingDetail,
    'booking-doc-version': unbuilt,
    'booking-reissue': unbuilt,
    'unit-interest-form': unitInterestForm,
    'unit-interest-form/:unitInterestId': unitInterestForm,
  }),
  ...behind([authGuard, marketplaceGuard], {
    marketplace: () =>
      import('../pages/esales/marketplace/marketplace.page').then((file) => file.MarketplacePage),
  }),
  // Without a slash: an absolute target would lose the values of the address.
  { path: '**', redirectTo: 'default' },
];
