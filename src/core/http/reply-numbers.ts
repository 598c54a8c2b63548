import { isNested } from '#core/functions/same-data';

/** The fields with which the app counts, or which it compares with numbers. Switches may be 0 or 1, too. */
const NUMBERS = new Set(
  `
  ActiveLeadCount ActiveLeadsCount ActivityCount AddonPrice AgeingLeadLimit AllTotal Allow2ndSalesRep AllowDiscountEdit
  AllowEditBookingRequestDate AllowGenerate AllowInterestSoldUnit AllowOnlineDeposit AllowOverrideDefaultDepositAmount
  AllowPartial AllowPriceEdit AllowSalesRepChange AllowSign AllowSubmitInterest AllowUpload AllowUploadDocument AllUnits
  Amount AppDisplayGrouping Appointments AppointmentsConv AppointmentsTrend
  ApproximateCalls ApproximateWhatsapp AssignmentCode AvailableAddonsCount AvailableUnitPercentage
  AvailableUnits AverageValue AvgTimeSpent BestValue BookAdmin BookUser ChainOrder ChangeFromLastPeriod Completed
  CompletedConv CompletedStatus CompletedTasks CompletedTrend Count CurrentLeads Data DefaultDepositAmount
  DefaultDiscountPrice DefaultHomeScreen DefaultInterestRate DefaultLoanPer DefaultLoanTenure DenyAddBuyerFromBallot
  DenyEditBuyerFromBallot Deposit DepositPercentage DisableInterest Discount DiscountAmount DisplayOrder DueState Duration
  EmailsSent EnableDiscount FieldType FirstLevelGrouping Floorplans Frequency HoldReleaseDuration IdleLeads Inactive Index
  InterestCount Interests Interval2FA IsBankFieldRequired IsDefault IsDepositOffline IsMoreThan1Doc IsPrimary
  IsRefNumFieldRequired
  leadQualificationStatus LeadsWithoutUpComingTask Length Limit Max MaxDeposit MaxHoldPerUser MaxLength MaxPerBooking
  MaxPriorityPerUnit maxUnitInterest MaxUnitPerBallot MediaUpdateMode MessageType Min NewLeads NewLeadTrend
  NoOfPropertyQueue NumberOfInterestUnit NumberOfUnitInterest NumberOfUnits OfflineMethodRequired OfflineTotal OnlineTotal
  Order OrderNo OriginalAmount OriginalUnitPrice Percentage Point PreferredSlot Price PriceType Priority PropertyCount
  PsIDCashDueAfterBookingDays PsIDCashNumInstallments PsIDDpDueAfterBookingDays PsIDDpNumberInstallments PsIDDpPercentage
  PsIDDpType PsIDPriceNum PsIDType PsLastLumpSumPercentage PsSGOptionPercentage PsType PurchasePrice Quantum Radius Rank
  Ranking RefreshFrequency ReportingFrequency ReqSold RequireCancelReason Required RequireDocument SecondLevelGrouping
  SecondsLeft Section showESignIn ShowManageAddons showURA SoldAdmin StaticField Status StatusAction StatusDisplayOrder
  SubStatus taskAction Tdsrmsr TerminalStatus TimeLeft TotalChartCount TotalChartItems TotalCount TotalLeads
  TotalLeadsCount TotalLeadsLost TotalLeadsTrend TotalTasks TotalUnits TotalUnitsOnHold TotalUnReadAlert
  TotalUnReadAnnouncement TotalUnReadAnnouncements TransactionPrice Trend Type UnitCount UnitInterestCount
  UnitPercentageValue UnitPriority UnReadAlertEarlier UnReadAlertToday UnReadAnnouncementEarlier UnReadAnnouncementToday
  Value2 Width X Y
  `
    .trim()
    .split(/\s+/),
);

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
      else if (typeof value === 'string' && NUMBERS.has(name) && PLAIN_NUMBER.test(value))
        reply[name] = Number(value);
    }
  }
}
