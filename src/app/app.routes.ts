import type { Type } from '@angular/core';
import type { CanActivateFn, Route, Routes } from '@angular/router';
import { authGuard } from './guards/auth.guard';
import { loginGuard } from './guards/login.guard';
import { marketplaceGuard } from './guards/marketplace.guard';
import { pageRefreshGuard } from './guards/page-refresh.guard';
import { pageStateGuard } from './guards/page-state.guard';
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
    'lead-management': () =>
      import('../pages/lead-management/lead-list/lead-management.page').then(
        (file) => file.LeadManagementPage,
      ),
    'lead-management/lead-search': () =>
      import('../pages/lead-management/lead-search/lead-search.page').then(
        (file) => file.LeadSearchPage,
      ),
    'lead-management/lead-generate': () =>
      import('../pages/lead-management/lead-generate/lead-generate.page').then(
        (file) => file.LeadGeneratePage,
      ),
    'lead-management/lead-detail/:id': () =>
      import('../pages/lead-management/lead-detail/lead-detail.page').then(
        (file) => file.LeadDetailPage,
      ),
    'schedule-reports': unbuilt,
    email: unbuilt,
    'email-attachment': unbuilt,
    notifications: unbuilt,
    'view-email': unbuilt,
    'project-list': projectList,
    'project-list/:id': projectList,
    'project-detail/:id': projectDetail,
    'project/:id/stack-plan/:stackid': () =>
      import('../pages/esales/stack-plan/stack-plan.page').then((file) => file.StackPlanPage),
    'project/:id/site-plan/:siteid': () =>
      import('../pages/esales/site-plan/site-plan.page').then((file) => file.SitePlanPage),
    'project/:id/floor-plan': () =>
      import('../pages/esales/floor-plan/floor-plan.page').then((file) => file.FloorPlanPage),
    'project/:id/unit-details/:unitid': () =>
      import('../pages/esales/unit-details/unit-details.page').then((file) => file.UnitDetailsPage),
    approval: unbuilt,
    'inventory-status-detail/:id': unbuilt,
    'approval-search': unbuilt,
    'e-signin-form/:id': eSigninForm,
    'general-files': () =>
      import('../pages/general-files/general-files.page').then((file) => file.GeneralFilesPage),
    'my-transaction': unbuilt,
    'my-transaction-search': unbuilt,
    'sales-allprojects': unbuilt,
    'booking-detail-view/:bookingId': unbuilt,
    'booking-search': unbuilt,
    'booking-search-detail/:bookingId': unbuilt,
    'unit-interest-view/:unitInterestId': unbuilt,
    'ballot-form': unbuilt,
    'project/:id/ballots': unbuilt,
    'project/:id/stackplan-overview/:embed': () =>
      import('../pages/esales/towers/overview/stackplan-overview.page').then(
        (file) => file.StackplanOverviewPage,
      ),
    'project/:id/stackplan-detail/:stackId': () =>
      import('../pages/esales/towers/detail/stackplan-detail.page').then(
        (file) => file.StackplanDetailPage,
      ),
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
    'inventory-status': unbuilt,
    'file-viewer': () =>
      import('../pages/file-viewer/file-viewer.page').then((file) => file.FileViewerPage),
    'project-search': () =>
      import('../pages/esales/project-search/project-search.page').then(
        (file) => file.ProjectSearchPage,
      ),
    profile: () => import('../pages/list/profile/profile.page').then((file) => file.ProfilePage),
    'change-password': () =>
      import('../pages/list/change-password/change-password.page').then(
        (file) => file.ChangePasswordPage,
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
  ...behind([authGuard, pageRefreshGuard, pageStateGuard], {
    'esales-filter': () =>
      import('../shared/filter/esales-filter/esales-filter.page').then(
        (file) => file.EsalesFilterPage,
      ),
    'switch-organisation': () =>
      import('../pages/list/switch-organisation/switch-organisation.page').then(
        (file) => file.SwitchOrganisationPage,
      ),
    'switch-language': () =>
      import('../pages/list/switch-language/switch-language.page').then(
        (file) => file.SwitchLanguagePage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, selectedProjectGuard], {
    contact: () => import('../pages/esales/contact/contact.page').then((file) => file.ContactPage),
    files: () => import('../pages/esales/files/files.page').then((file) => file.FilesPage),
    gallery: () => import('../pages/esales/gallery/gallery.page').then((file) => file.GalleryPage),
    'project-info-detail': () =>
      import('../pages/esales/project-info-detail/project-info-detail.page').then(
        (file) => file.ProjectInfoDetailPage,
      ),
  }),
  ...behind([authGuard, selectedProjectGuard], {
    'site-stack-plan': () =>
      import('../pages/esales/site-stack-plan/site-stack-plan.page').then(
        (file) => file.SiteStackPlanPage,
      ),
    'unit-list': () =>
      import('../pages/esales/unit-list/unit-list.page').then((file) => file.UnitListPage),
    'unit-list-search': () =>
      import('../pages/esales/unit-list-search/unit-list-search.page').then(
        (file) => file.UnitListSearchPage,
      ),
    'map-detail': () =>
      import('../pages/esales/map-detail/map-detail.page').then((file) => file.MapDetailPage),
    'floor-plan-compare': () =>
      import('../pages/esales/floor-plan-compare/floor-plan-compare.page').then(
        (file) => file.FloorPlanComparePage,
      ),
    calculator: () =>
      import('../pages/esales/calculator/calculator.page').then((file) => file.CalculatorPage),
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
  // After the wildcard, so no address reaches it: move it up to see the demo.
  {
    path: '',
    loadComponent: () =>
      import('../pages/tower-demo/tower.component').then((file) => file.TowerComponent),
  },
];
