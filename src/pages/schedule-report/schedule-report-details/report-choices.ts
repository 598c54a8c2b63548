import { indexList } from '#core/functions/lists';
import { ReportFrequency } from '#domain/reports/report-form';
import type { SegmentData } from '#shared/ui/segment/segment.component';

export const frequencies: SegmentData = {
  label: 'lbl_Frequency',
  data: [
    { name: 'lbl_Daily', value: ReportFrequency.DAILY },
    { name: 'lbl_Weekly', value: ReportFrequency.WEEKLY },
    { name: 'lbl_Monthly', value: ReportFrequency.MONTHLY },
  ],
};

export const activeStates: SegmentData = {
  label: 'lbl_Active',
  data: [
    { name: 'lbl_Yes', value: 1 },
    { name: 'lbl_No', value: 0 },
  ],
};

/** The text keys of the slots of each frequency that has some, in the order of their values. */
export const slotKeys: Readonly<Partial<Record<number, readonly string[]>>> = {
  [ReportFrequency.WEEKLY]: [
    'lbl_Sunday',
    'lbl_Monday',
    'lbl_Tuesday',
    'lbl_Wednesday',
    'lbl_Thursday',
    'lbl_Friday',
    'lbl_Saturday',
  ],
  [ReportFrequency.MONTHLY]: indexList(31).map((index) => `lbl_day${index + 1}`),
};
