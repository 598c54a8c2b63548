import type { Type } from '@angular/core';
import type { CanActivateFn, Route, Routes } from '@angular/router';
import { authGuard } from '#app/guards/auth.guard';
import { filledFormsGuard } from '#app/guards/filled-forms.guard';
import { loginGuard } from '#app/guards/login.guard';
import { marketplaceGuard } from '#app/guards/marketplace.guard';
import { pageRefreshGuard } from '#app/guards/page-refresh.guard';
import { dashboardStateGuard, pageStateGuard } from '#app/guards/page-state.guard';
import { pageProjectGuard, selectedProjectGuard } from '#app/guards/selected-project.guard';
import { RoutePaths } from '#core/constants/route-paths';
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
    [RoutePaths.LOGIN]: () => import('#pages/auth/login/login.page').then((file) => file.LoginPage),
    [RoutePaths.FORGOT_PASSWORD]: () =>
      import('#pages/auth/forgot-password/forgot-password.page').then(
        (file) => file.ForgotPasswordPage,
      ),
    [RoutePaths.REGISTER]: () =>
      import('#pages/auth/register/register.page').then((file) => file.RegisterPage),
  }),
  ...behind([], {
    [RoutePaths.RESET_PASSWORD]: () =>
      import('#pages/auth/reset-password/reset-password.page').then(
        (file) => file.ResetPasswordPage,
      ),
  }),
  ...behind([authGuard], {
    [RoutePaths.DASHBOARD]: () => import('#pages/home/home.page').then((file) => file.HomePage),
    [RoutePaths.SETTINGS]: () =>
      import('#pages/list/settings/settings-list.page').then((file) => file.SettingsListPage),
    [RoutePaths.LEAD_LIST]: () =>
      import('#pages/lead-management/lead-list/lead-management.page').then(
        (file) => file.LeadManagementPage,
      ),
    [RoutePaths.LEAD_SEARCH]: () =>
      import('#pages/lead-management/lead-search/lead-search.page').then(
        (file) => file.LeadSearchPage,
      ),
    [RoutePaths.LEAD_CREATE]: () =>
      import('#pages/lead-management/lead-generate/lead-generate.page').then(
        (file) => file.LeadGeneratePage,
      ),
    [`${RoutePaths.LEAD_DETAIL}/:id`]: () =>
      import('#pages/lead-management/lead-detail/lead-detail.page').then(
        (file) => file.LeadDetailPage,
      ),
    [RoutePaths.SCHEDULE_REPORTS_LIST]: () =>
      import('#pages/schedule-report/schedule-reports/schedule-reports.page').then(
        (file) => file.ScheduleReportsPage,
      ),
    [RoutePaths.EMAIL_CREATE]: () =>
      import('#pages/email/email/email.page').then((file) => file.EmailPage),
    [RoutePaths.EMAIL_ATTACHMENT]: () =>
      import('#pages/email/email-attachment/email-attachment.page').then(
        (file) => file.EmailAttachmentPage,
      ),
    [RoutePaths.NOTFICIATIONS_LIST]: () =>
      import('#pages/notifications/notifications/notifications.page').then(
        (file) => file.NotificationsPage,
      ),
    [RoutePaths.EMAIL_VIEW]: () =>
      import('#pages/view-email/view-email.page').then((file) => file.ViewEmailPage),
    [RoutePaths.PROJECT_LIST]: projectList,
    [`${RoutePaths.PROJECT_LIST}/:id`]: projectList,
    [`${RoutePaths.PROJECT_DETAIL}/:id`]: projectDetail,
    [RoutePaths.STACK_PLAN]: () =>
      import('#pages/esales/stack-plan/stack-plan.page').then((file) => file.StackPlanPage),
    [RoutePaths.SITEPLAN]: () =>
      import('#pages/esales/site-plan/site-plan.page').then((file) => file.SitePlanPage),
    [RoutePaths.FLOOR_PLAN]: () =>
      import('#pages/esales/floor-plan/floor-plan.page').then((file) => file.FloorPlanPage),
    [RoutePaths.UNIT_DETAILS]: () =>
      import('#pages/esales/unit-details/unit-details.page').then((file) => file.UnitDetailsPage),
    [RoutePaths.APPROVAL]: () =>
      import('#pages/esales/approval/approval.page').then((file) => file.ApprovalPage),
    [`${RoutePaths.INVENTORY_STATUS_DETAIL}/:id`]: () =>
      import('#pages/dashboard-detail/inventory-status-detail/inventory-status-detail.page').then(
        (file) => file.InventoryStatusDetailPage,
      ),
    [RoutePaths.APPROVAL_SEARCH]: () =>
      import('#pages/esales/approval-search/approval-search.page').then(
        (file) => file.ApprovalSearchPage,
      ),
    [`${RoutePaths.E_SIGNIN_FORM}/:id`]: eSigninForm,
    [RoutePaths.GENERAL_FILES]: () =>
      import('#pages/general-files/general-files.page').then((file) => file.GeneralFilesPage),
    [RoutePaths.MY_TRANSACTION]: () =>
      import('#pages/esales/my-transaction/my-transaction.page').then(
        (file) => file.MyTransactionPage,
      ),
    [RoutePaths.MY_TRANSACTION_SEARCH]: () =>
      import('#pages/esales/my-transaction-search/my-transaction-search.page').then(
        (file) => file.MyTransactionSearchPage,
      ),
    [RoutePaths.SALES_ALLPROJECTS]: () =>
      import('#pages/dashboard-detail/sales-allprojects/sales-allprojects.page').then(
        (file) => file.SalesAllProjectsPage,
      ),
    [`${RoutePaths.BOOKING_DETAIL_VIEW}/:bookingId`]: () =>
      import('#pages/esales/booking-detail-view/booking-detail-view.page').then(
        (file) => file.BookingDetailViewPage,
      ),
    [RoutePaths.BOOKING_SEARCH]: () =>
      import('#pages/esales/booking-search/booking-search.page').then(
        (file) => file.BookingSearchPage,
      ),
    [RoutePaths.BOOKING_SEARCH_DETAIL]: () =>
      import('#pages/esales/booking-search-detail/booking-search-detail.page').then(
        (file) => file.BookingSearchDetailPage,
      ),
    [`${RoutePaths.UNIT_INTEREST_VIEW}/:unitInterestId`]: () =>
      import('#pages/esales/unit-interest-view/unit-interest-view.page').then(
        (file) => file.UnitInterestViewPage,
      ),
    [RoutePaths.BALLOTS]: () =>
      import('#pages/esales/ballots/ballots.page').then((file) => file.BallotsPage),
    [RoutePaths.STACKPLAN_OVERVIEW]: () =>
      import('#pages/esales/towers/overview/stackplan-overview.page').then(
        (file) => file.StackplanOverviewPage,
      ),
    [RoutePaths.STACKPLAN_DETAIL]: () =>
      import('#pages/esales/towers/detail/stackplan-detail.page').then(
        (file) => file.StackplanDetailPage,
      ),
    [RoutePaths.DEFAULT]: projectList,
  }),
  {
    path: `${RoutePaths.MARKET_PROJECT_DETAIL}/:id`,
    loadComponent: projectDetail,
    canActivate: [authGuard],
    canDeactivate: [filledFormsGuard],
    data: { isMarketplace: true },
  },
  ...behind([authGuard, pageRefreshGuard], {
    [RoutePaths.UNASSIGNED_LEADS]: () =>
      import('#pages/dashboard-detail/unassigned-leads/unassigned-leads.page').then(
        (file) => file.UnassignedLeadsPage,
      ),
    [RoutePaths.SCHEDULE_REPORTS_DETAIL]: () =>
      import('#pages/schedule-report/schedule-report-details/schedule-report-details.page').then(
        (file) => file.ScheduleReportDetailsPage,
      ),
    [RoutePaths.INVENTORY_STATUS]: () =>
      import('#pages/dashboard-detail/inventory-status/inventory-status.page').then(
        (file) => file.InventoryStatusPage,
      ),
    [RoutePaths.FILE_VIEWER]: () =>
      import('#pages/file-viewer/file-viewer.page').then((file) => file.FileViewerPage),
    [RoutePaths.PROJECT_SEARCH]: () =>
      import('#pages/esales/project-search/project-search.page').then(
        (file) => file.ProjectSearchPage,
      ),
    [RoutePaths.PROFILE]: () =>
      import('#pages/list/profile/profile.page').then((file) => file.ProfilePage),
    [RoutePaths.CHANGE_PASSWORD]: () =>
      import('#pages/list/change-password/change-password.page').then(
        (file) => file.ChangePasswordPage,
      ),
    [RoutePaths.EMAIL_SIGNATURE]: () =>
      import('#pages/list/email-signature/email-signature.page').then(
        (file) => file.EmailSignaturePage,
      ),
    [RoutePaths.E_SIGNIN_FORM]: eSigninForm,
  }),
  ...behind([authGuard, pageRefreshGuard, dashboardStateGuard], {
    [RoutePaths.PIPE_LINE]: () =>
      import('#pages/dashboard-detail/pipeline/pipeline.page').then((file) => file.PipelinePage),
    [RoutePaths.OVERDUE_TASKS]: () =>
      import('#pages/dashboard-detail/overdue-tasks/overdue-tasks.page').then(
        (file) => file.OverdueTasksPage,
      ),
    [RoutePaths.LEAD_DASHBOARD_DETAIL]: () =>
      import('#pages/dashboard-detail/leads-dashboard-detail/leads-dashboard-detail.page').then(
        (file) => file.LeadsDashboardDetailPage,
      ),
    [RoutePaths.LEAD_SOURCE_DETAIL]: () =>
      import('#pages/dashboard-detail/leads-source-detail/leads-source-detail.page').then(
        (file) => file.LeadsSourceDetailPage,
      ),
    [RoutePaths.LOST_LEADS_DETAIL]: () =>
      import('#pages/dashboard-detail/lost-leads-detail/lost-leads-detail.page').then(
        (file) => file.LostLeadsDetailPage,
      ),
    [RoutePaths.SALES_SINGLE_PROJECT]: () =>
      import('#pages/dashboard-detail/sales-project/sales-project.page').then(
        (file) => file.SalesProjectPage,
      ),
    [RoutePaths.SALES_SINGLE_PROJECT_DETAIL]: () =>
      import('#pages/dashboard-detail/sales-project-detail/sales-project-detail.page').then(
        (file) => file.SalesProjectDetailPage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, pageStateGuard], {
    [RoutePaths.NOTIFICATIONS_DETAIL]: () =>
      import('#pages/notifications/notifications-drilldown/notifications-drilldown.page').then(
        (file) => file.NotificationsDrilldownPage,
      ),
    [RoutePaths.ESALES_FILTER]: () =>
      import('#shared/filter/esales-filter/esales-filter.page').then(
        (file) => file.EsalesFilterPage,
      ),
    [RoutePaths.SWITCH_ORGANISATION]: () =>
      import('#pages/list/switch-organisation/switch-organisation.page').then(
        (file) => file.SwitchOrganisationPage,
      ),
    [RoutePaths.SWITCH_LANGUAGE]: () =>
      import('#pages/list/switch-language/switch-language.page').then(
        (file) => file.SwitchLanguagePage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, pageProjectGuard], {
    [RoutePaths.BALLOT_FORM]: () =>
      import('#pages/ballot-form/ballot-form.page').then((file) => file.BallotFormPage),
    [RoutePaths.BALLOT_SEARCH]: () =>
      import('#pages/esales/ballots-search/ballots-search.page').then(
        (file) => file.BallotsSearchPage,
      ),
  }),
  ...behind([authGuard, pageRefreshGuard, selectedProjectGuard], {
    [RoutePaths.CONTACTS]: () =>
      import('#pages/esales/contact/contact.page').then((file) => file.ContactPage),
    [RoutePaths.FILES]: () =>
      import('#pages/esales/files/files.page').then((file) => file.FilesPage),
    [RoutePaths.GALLERY]: () =>
      import('#pages/esales/gallery/gallery.page').then((file) => file.GalleryPage),
    [RoutePaths.PROJECT_INFO_DETAIL]: () =>
      import('#pages/esales/project-info-detail/project-info-detail.page').then(
        (file) => file.ProjectInfoDetailPage,
      ),
  }),
  ...behind([authGuard, selectedProjectGuard], {
    [RoutePaths.SITE_STACK_PLAN]: () =>
      import('#pages/esales/site-stack-plan/site-stack-plan.page').then(
        (file) => file.SiteStackPlanPage,
      ),
    [RoutePaths.UNIT_LISTING]: () =>
      import('#pages/esales/unit-list/unit-list.page').then((file) => file.UnitListPage),
    [RoutePaths.UNIT_LISTING_SEARCH]: () =>
      import('#pages/esales/unit-list-search/unit-list-search.page').then(
        (file) => file.UnitListSearchPage,
      ),
    [RoutePaths.MAP_DETAIL]: () =>
      import('#pages/esales/map-detail/map-detail.page').then((file) => file.MapDetailPage),
    [RoutePaths.FLOOR_PLAN_COMPARE]: () =>
      import('#pages/esales/floor-plan-compare/floor-plan-compare.page').then(
        (file) => file.FloorPlanComparePage,
      ),
    [RoutePaths.CALCULATOR]: () =>
      import('#pages/esales/calculator/calculator.page').then((file) => file.CalculatorPage),
    [RoutePaths.BOOKING_DOC_VERSION]: () =>
      import('#pages/esales/booking-doc-version/booking-doc-version.page').then(
        (file) => file.BookingDocVersionPage,
      ),
    [RoutePaths.BOOKING_REISSUE]: () =>
      import('#pages/esales/booking-reissue/booking-reissue.page').then(
        (file) => file.BookingReissuePage,
      ),
    [RoutePaths.UNIT_INTEREST_FORM]: unitInterestForm,
    [`${RoutePaths.UNIT_INTEREST_FORM}/:unitInterestId`]: unitInterestForm,
    [RoutePaths.BOOKING_DETAIL]: bookingDetail,
    [`${RoutePaths.BOOKING_DETAIL}/:bookingId`]: bookingDetail,
  }),
  ...behind([authGuard, marketplaceGuard], {
    [RoutePaths.MARKETPLACE_LIST]: () =>
      import('#pages/esales/marketplace/marketplace.page').then((file) => file.MarketplacePage),
  }),
  // Without a slash: an absolute target would lose the values of the address.
  { path: '**', redirectTo: RoutePaths.DEFAULT },
  // After the wildcard, so no address reaches it. Browser tests open the demo at /showcase/tower-demo.
  {
    path: '',
    loadComponent: () =>
      import('#pages/tower-demo/tower.component').then((file) => file.TowerComponent),
  },
];
