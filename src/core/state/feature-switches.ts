import { reactiveFields } from '#core/functions/reactive-fields';
import { startValues } from './app-fields';

/** What the organisation has switched on. Without settings everything is off. */
export class FeatureSwitches extends reactiveFields(startValues) {
  isMarketplaceApplicable(): boolean {
    return !!this.orgSettings.SgCoBroke;
  }
  /** The organisation works with leads. */
  isCRMApplicable(): boolean {
    return !!this.orgSettings.ShowCRM;
  }
  isLeadAllocation(): boolean {
    return !!this.orgSettings.LeadAllocation;
  }
  isReportScheduleApplicable(): boolean {
    return !!this.orgSettings.ShowReportSchedule;
  }
  isDashboardApplicable(): boolean {
    return !!this.orgSettings.EnableDashboard;
  }
  isGeneralFilesApplicable(): boolean {
    return !!this.orgSettings.GeneralFiles && !!this.orgSettings.IsMAgency;
  }
  /** The help entry opens a chat. */
  isIntercomApplicable(): boolean {
    return !!this.orgSettings.EnableIntercom;
  }
  isPropertyShowApplicable(): boolean {
    return !!this.orgSettings.EnablePropertyShow;
  }
  isViewTransactionApplicable(): boolean {
    return !!this.orgSettings.ViewTransactions;
  }
  viewLeads(): boolean {
    return !!this.orgSettings.ViewLeads;
  }
  isCheckInApplicable(): boolean {
    return !!this.orgSettings.EnableCheckIn;
  }
  isWhatsAppApplicable(): boolean {
    return !!this.orgSettings.EnableWhatsApp;
  }
  hideProjectBasicInfo(): boolean {
    return !!this.orgSettings.HideProjectBasicInfo;
  }
  isLineShareApplicable(): boolean {
    return !!this.orgSettings.EnableLine;
  }
  isBallotApplicable(): boolean {
    return !!this.orgSettings.EnableBallot;
  }
  /** A second factor is asked for from time to time. */
  is2FAApplicable(): boolean {
    return !!this.orgSettings.Interval2FA;
  }
  /** Unit changes arrive live. */
  isSocketApplicable(): boolean {
    return !!this.orgSettings.EnableSocket;
  }
  /** The server places calls. */
  isExtCallEnabled(): boolean {
    return !!this.orgSettings.ExtCallEnabled;
  }
}
