import type { Type } from '@angular/core';
import type { CanActivateFn, Route, Routes } from '@angular/router';
import { authGuard } from '#app/guards/auth.guard';
import { filledFormsGuard } from '#app/guards/filled-forms.guard';
import { loginGuard } from '#app/guards/login.guard';
import { marketplaceGuard } from '#app/guards/marketplace.guard';
import { pageRefreshGuard } from '#app/guards/page-refresh.guard';
import { dashboardStateGuard, pageStateGuard } from '#app/guards/page-state.guard';
import { selectedProjectGuard } from '#app/guards/selected-project.guard';
import { testRoutes } from './test-routes';

/** Loads a page when it is first opened. */
type PageLoader = () => Promise<Type<unknown>>;

/** Rows whose pages the same guards watch. From each of them, what the user has typed may be lost. */
function behind(canActivate: CanActivateFn[], pages: Record<string, PageLoader>): Route[] {
  return Object.entries(pages).map(([path, loadComponent]) => ({
    path,
    loadComponent,
    canActivate,
    canDeactivate: [filledFormsGuard],
  }));
}

const projectList: PageLoader = () =>
  import('#pages/esales/project-list/project-list.page').then((file) => file.ProjectListPage);
const projectDetail: PageLoader = () =>
  import('#pages/esales/project-detail/project-detail.page').then((file) => file.ProjectDetailPage);
const eSigninForm: PageLoader = () =>
  import('#pages/esales/e-signin-form/e-signin-form.page').then((file) => file.ESigninFormPage);
const bookingDetail: PageLoader = () =>
  import('#pages/esales/booking-detail/booking-detail.page').then((file) => file.BookingDetailPage);
const unitInterestForm: PageLoader = () =>
  import('#pages/esales/unit-interest-form/unit-interest-form.page').then(
    (file) => file.UnitInterestFormPage,
  );

/** Every address of the app. Whatever else is asked for leads to the home screen. */
export const routes: Routes = [
  ...testRoutes,
  ...behind([loginGuard], {
    login: () => import('#pages/auth/login/login.page').then((file) => file.LoginPage),
    'forgot-password': () =>
      import('#pages/auth/forgot-password/forgot-password.page').then(
        (file) => file.ForgotPasswordPage,
      ),
    register: () => import('#pages/auth/register/register.page').then((file) => file.RegisterPage),
  }),
  ...behind([], {
    'reset-password/:resetid': () =>
      import('#pages/auth/reset-password/reset-password.page').then(
        (file) => file.ResetPasswordPage,
      ),
  }),
  ...behind([authGuard], {
    home: () => import('#pages/home/home.page').then((file) => file.HomePage),
    settings: () =>
      import('#pages/list/settings/settings-list.page').then((file) => file.SettingsListPage),
    'lead-management': () =>
      import('#pages/lead-management/lead-list/lead-management.page').then(
        (file) => file.LeadManagementPage,
      ),
    'lead-management/lead-search': () =>
      import('#pages/lead-management/lead-search/lead-search.page').then(
        (file) => file.LeadSearchPage,
      ),
    'lead-management/lead-generate': () =>
      import('#pages/lead-management/lead-generate/lead-generate.page').then(
        (file) => file.LeadGeneratePage,
      ),
    'lead-management/lead-detail/:id': () =>
      import('#pages/lead-management/lead-detail/lead-detail.page').then(
        (file) => file.LeadDetailPage,
      ),
    'schedule-reports': () =>
      import('#pages/schedule-report/schedule-reports/schedule-reports.page').then(
        (file) => file.ScheduleReportsPage,
      ),
    email: () => import('#pages/email/email/email.page').then((file) => file.EmailPage),
    'email-attachment': () =>
      import('#pages/email/email-attachment/email-attachment.page').then(
        (file) => file.EmailAttachmentPage,
      ),
    notifications: () =>
      import('#pages/notifications/notifications/notifications.page').then(
        (file) => file.NotificationsPage,
      ),
    'view-email': () =>
      import('#pages/view-email/view-email.page').then((file) => file.ViewEmailPage),
    'project-list': projectList,
    'project-list/:id': projectList,
    'project-detail/:id': projectDetail,
    'project/:id/stack-plan/:stackid': () =>
      import('#pages/esales/stack-plan/stack-plan.page').then((file) => file.StackPlanPage),
    'project/:id/site-plan/:siteid': () =>
      import('#pages/esales/site-plan/site-plan.page').then((file) => file.SitePlanPage),
    'project/:id/floor-plan': () =>
      import('#pages/esales/floor-plan/floor-plan.page').then((file) => file.FloorPlanPage),
    'project/:id/unit-details/:unitid': () =>
      import('#pages/esales/unit-details/unit-details.page').then((file) => file.UnitDetailsPage),
    approval: () =>
      import('#pages/esales/approval/approval.page').then((file) => file.ApprovalPage),
    'inventory-status-detail/:id': () =>
      import('#pages/dashboard-detail/inventory-status-detail/inventory-status-detail.page').then(
        (file) => file.InventoryStatusDetailPage,
      ),
    'approval-search': () =>
      import('#pages/esales/approval-search/approval-search.page').then(
        (file) => file.ApprovalSearchPage,
      ),
    'e-signin-form/:id': eSigninForm,
    'general-files': () =>
      import('#pages/general-files/general-files.page').then((file) => file.GeneralFilesPage),
    'my-transaction': () =>
      import('#pages/esales/my-transaction/my-transaction.page').then(
        (file) => file.MyTransactionPage,
      ),
    'my-transaction-search': () =>
      import('#pages/esales/my-transaction-search/my-transaction-search.page').then(
        (file) => file.MyTransactionSearchPage,
      ),
    'sales-allprojects': () =>
      import('#pages/dashboard-detail/sales-allprojects/sales-allprojects.page').then(
        (file) => file.SalesAllProjectsPage,
      ),
    'booking-detail-view/:bookingId': () =>
      import('#pages/esales/booking-detail-view/booking-detail-view.page').then(
        (file) => file.BookingDetailViewPage,
      ),
    'booking-search': () =>
      import('#pages/esales/booking-search/booking-search.page').then(
        (file) => file.BookingSearchPage,
      ),
    'booking-search-detail/:bookingId': () =>
      import('#pages/esales/booking-search-detail/booking-search-detail.page').then(
        (file) => file.BookingSearchDetailPage,
      ),
    'unit-interest-view/:unitInterestId': () =>
      import('#pages/esales/unit-interest-view/unit-interest-view.page').then(
        (file) => file.UnitInterestViewPage,
      ),
    'ballot-form': () =>
      import('#pages/ballot-form/ballot-form.page').then((file) => file.BallotFormPage),
    'project/:id/ballots': () =>
      import('#pages/esales/ballots/ballots.page').then((file) => file.BallotsPage),
    'project/:id/stackplan-overview/:embed': () =>
      import('#pages/esales/towers/overview/stackplan-overview.page').then(
        (file) => file.StackplanOverviewPage,
      ),
    'project/:id/stackplan-detail/:stackId': () =>
      import('#pages/esales/towers/detail/stackplan-detail.page').then(
        (file) => file.StackplanDetailPage,
      ),
    default: projectList,
  }),
  {
    path: 'marketproject-detail/:id',
    loadComponent: projectDetail,
    canActivate: [authGuard],
    canDeactivate: [filledFormsGuard],
    data: { isMarketplace: true },
  },
  ...behind([authGuard, pageRefreshGuard], {
    pipeline: () =>
      import('#pages/dashboard-detail/pipeline/pipeline.page').then((file) => file.PipelinePage),
    'unassigned-leads': () =>
      import('#pages/dashboard-detail/unassigned-leads/unassigned-leads.page').then(
        (file) => file.UnassignedLeadsPage,
      ),
    'overdue-tasks': () =>
      import('#pages/dashboard-detail/overdue-tasks/overdue-tasks.page').then(
        (file) => file.OverdueTasksPage,
      ),
    'schedule-report-details': () =>
      import('#pages/schedule-report/schedule-report-details/schedule-report-details.page').then(
        (file) => file.ScheduleReportDetailsPage,
      ),
    'inventory-status': () =>
      import('#pages/dashboard-detail/inventory-status/inventory-status.page').then(
        (file) => file.InventoryStatusPage,
      ),
    'file-viewer': () =>
      import('#pages/file-viewer/file-viewer.page').then((file) => file.FileViewerPage),
    'project-search': () =>
      import('#pages/esales/project-search/project-search.page').then(
        (file) => file.ProjectSearchPage,
      ),
    profile: () => import('#pages/list/profile/profile.page').then((file) => file.ProfilePage),
    'change-password': () =>
      import('#pages/list/change-password/change-password.page').then(
        (file) => file.ChangePasswordPage,
      ),
    'email-signature': () =>
      import('#pages/list/email-signature/email-signature.page').then(
        (file) => file.EmailSignaturePage,
      ),
    'e-signin-form': eSigninForm,
    'ballots-search': () =>
      import('#pages/esales/ballots-search/ballots-search.page').then(
        (file) => file.BallotsSearchPage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, dashboardStateGuard], {
    'leads-dashboard-detail': () =>
      import('#pages/dashboard-detail/leads-dashboard-detail/leads-dashboard-detail.page').then(
        (file) => file.LeadsDashboardDetailPage,
      ),
    'leads-source-detail': () =>
      import('#pages/dashboard-detail/leads-source-detail/leads-source-detail.page').then(
        (file) => file.LeadsSourceDetailPage,
      ),
    'lost-leads-detail': () =>
      import('#pages/dashboard-detail/lost-leads-detail/lost-leads-detail.page').then(
        (file) => file.LostLeadsDetailPage,
      ),
    'sales-project': () =>
      import('#pages/dashboard-detail/sales-project/sales-project.page').then(
        (file) => file.SalesProjectPage,
      ),
    'sales-project-detail': () =>
      import('#pages/dashboard-detail/sales-project-detail/sales-project-detail.page').then(
        (file) => file.SalesProjectDetailPage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, pageStateGuard], {
    'notifications-drilldown': () =>
      import('#pages/notifications/notifications-drilldown/notifications-drilldown.page').then(
        (file) => file.NotificationsDrilldownPage,
      ),
    'esales-filter': () =>
      import('#shared/filter/esales-filter/esales-filter.page').then(
        (file) => file.EsalesFilterPage,
      ),
    'switch-organisation': () =>
      import('#pages/list/switch-organisation/switch-organisation.page').then(
        (file) => file.SwitchOrganisationPage,
      ),
    'switch-language': () =>
      import('#pages/list/switch-language/switch-language.page').then(
        (file) => file.SwitchLanguagePage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, selectedProjectGuard], {
    contact: () => import('#pages/esales/contact/contact.page').then((file) => file.ContactPage),
    files: () => import('#pages/esales/files/files.page').then((file) => file.FilesPage),
    gallery: () => import('#pages/esales/gallery/gallery.page').then((file) => file.GalleryPage),
    'project-info-detail': () =>
      import('#pages/esales/project-info-detail/project-info-detail.page').then(
        (file) => file.ProjectInfoDetailPage,
      ),
  }),
  ...behind([authGuard, selectedProjectGuard], {
    'site-stack-plan': () =>
      import('#pages/esales/site-stack-plan/site-stack-plan.page').then(
        (file) => file.SiteStackPlanPage,
      ),
    'unit-list': () =>
      import('#pages/esales/unit-list/unit-list.page').then((file) => file.UnitListPage),
    'unit-list-search': () =>
      import('#pages/esales/unit-list-search/unit-list-search.page').then(
        (file) => file.UnitListSearchPage,
      ),
    'map-detail': () =>
      import('#pages/esales/map-detail/map-detail.page').then((file) => file.MapDetailPage),
    'floor-plan-compare': () =>
      import('#pages/esales/floor-plan-compare/floor-plan-compare.page').then(
        (file) => file.FloorPlanComparePage,
      ),
    calculator: () =>
      import('#pages/esales/calculator/calculator.page').then((file) => file.CalculatorPage),
    'booking-doc-version': () =>
      import('#pages/esales/booking-doc-version/booking-doc-version.page').then(
        (file) => file.BookingDocVersionPage,
      ),
    'booking-reissue': () =>
      import('#pages/esales/booking-reissue/booking-reissue.page').then(
        (file) => file.BookingReissuePage,
      ),
    'unit-interest-form': unitInterestForm,
    'unit-interest-form/:unitInterestId': unitInterestForm,
    'booking-detail': bookingDetail,
    'booking-detail/:bookingId': bookingDetail,
  }),
  ...behind([authGuard, marketplaceGuard], {
    marketplace: () =>
      import('#pages/esales/marketplace/marketplace.page').then((file) => file.MarketplacePage),
  }),
  // Without a slash: an absolute target would lose the values of the address.
  { path: '**', redirectTo: 'default' },
  // After the wildcard, so no address reaches it: move it up to see the demo.
  {
    path: '',
    loadComponent: () =>
      import('#pages/tower-demo/tower.component').then((file) => file.TowerComponent),
  },
];
