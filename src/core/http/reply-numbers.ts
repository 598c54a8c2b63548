import { isNested } from '#core/functions/same-data';

/** The fields with which the app counts, or which it compares with numbers. Switches may be 0 or 1, too. */
const NUMBERS = new Set(
  `
  Active ActiveLeadCount ActiveLeadsCount ActivityCount AddonPrice AgeingLeadLimit AllSPASignDateEdit AllTotal
  AllUnits Amount AppDisplayGrouping ApplyDefault Appointments AppointmentsConv AppointmentsTrend ApproximateCalls
  ApproximateWhatsapp AssignmentCode AvailableAddonsCount AvailableUnitPercentage AvailableUnits AverageValue
  AvgTimeSpent BestValue BookAdmin Bookmarked BookUser ChainOrder ChangeFromLastPeriod Completed CompletedConv
  CompletedStatus CompletedTasks CompletedTrend Count CurrentLeads Data Default DefaultDepositAmount
  DefaultDiscountPrice DefaultHomeScreen DefaultInterestRate DefaultLoanPer DefaultLoanTenure Deposit
  DepositPercentage Discount DiscountAmount DisplayOrder DueState Duration Editable EmailsSent ExtCallEnabled
  FieldType FirstLevelGrouping Floorplans Frequency GeneralFiles HoldReleaseDuration HomescreenIsFeatured Idle
  IdleLeads InActive Inactive InChain Index InterestCount Interests Interval2FA LeadAllocation leadQualificationStatus
  LeadQueueAcceptanceBased LeadsWithoutUpComingTask Length Limit Max MaxDeposit MaxHoldPerUser MaxLength MaxPerBooking
  MaxPriorityPerUnit maxUnitInterest MaxUnitPerBallot MediaUpdateMode MessageType Min NewLeads NewLeadTrend
  NoOfPropertyQueue NumberOfInterestUnit NumberOfUnitInterest NumberOfUnits OfflineMethodRequired OfflineTotal
  OnlineTotal Order OrderNo OriginalAmount OriginalUnitPrice PasswordExpired PasswordWarning Percentage Point
  PreferredSlot Prefix Price PriceType Priority PropertyCount PsEnable PsIDCashDueAfterBookingDays
  PsIDCashNumInstallments PsIDDpDueAfterBookingDays PsIDDpNumberInstallments PsIDDpPercentage PsIDDpType PsIDPriceNum
  PsIDType PsLastLumpSumPercentage PsSGOptionPercentage PsType PurchasePrice Quantum Radius Rank Ranking ReadOnly
  RefreshFrequency ReportingFrequency ReqSold Required SecondLevelGrouping SecondsLeft Section Selected SelectedMax
  SelectedMin SgCoBroke SoldAdmin StartLaunchEvent StaticField Status StatusAction StatusDisplayOrder SubStatus
  taskAction Tdsrmsr TerminalStatus TimeLeft TopInQueue TotalChartCount TotalChartItems TotalCount TotalLeads
  TotalLeadsCount TotalLeadsLost TotalLeadsTrend TotalTasks TotalUnits TotalUnitsOnHold TotalUnReadAlert
  TotalUnReadAnnouncement TotalUnReadAnnouncements TransactionPrice Trend Type UnassignedLeadsAccess UnitBooked
  UnitCount UnitInterest UnitInterestCount UnitPercentageValue UnitPriority UnReadAlertEarlier UnReadAlertToday
  UnReadAnnouncementEarlier UnReadAnnouncementToday Value2 ViewLeads ViewStatus ViewTransactions wasRead Width X Y
  `
    .trim()
    .split(/\s+/),
);

/** How the names of most switches begin; the others are in the list. A "0" that stays a text would be on. */
const SWITCH = /^(Allow|Deny|Disable|Enable|Hide|[Ii]s|Require|Restrict|[Ss]how)[A-Z\d]/;

/** Not "007": a field of a form may have one of these names, too, and would be saved as 7. */
const PLAIN_NUMBER = /^-?(0|[1-9]\d{0,14})(\.\d+)?$/;

/** Turns the values of these fields into numbers where the service has written texts. It changes the reply itself. */
export function readNumbers(reply: unknown): void {
  if (Array.isArray(reply)) {
    for (const entry of reply) if (isNested(entry)) readNumbers(entry);
  } else if (isNested(reply)) {
    // Not by `Object.keys`, which takes several times as long for thousands of units.
    for (const name in reply) {
      const value = reply[name];
      if (isNested(value)) readNumbers(value);
      else if (
        typeof value === 'string' &&
        PLAIN_NUMBER.test(value) &&
        (NUMBERS.has(name) || SWITCH.test(name))
      )
        reply[name] = Number(value);
    }
  }
}
