/** Reply codes of the web service. */
export const ResponseCode = {
  PASS: '0',
  FAIL: '1',
  ZERO_STATE: '2',
  OUTDATED_APP: '3',
  TWOFA_SETUP: '20',
  TWOFA_OTP: '21',
  TWOFA_OTP_EXPIRED: 'otp_expired',
  NumberofDeviceExceeded: '12',
  DuplicateBuyerFound: '100',
  DeleteLeadConfirmation: '101',
  DuplicateTaskFound: '102',
  TaskThreshholdExceeded: '103',
  MULTIPLE_AUTH: '11',
  AUTH_FAIL: '10',
  USER_NOT_FOUND: '13',
  success: 'success',
  fail: 'fail',
  REQUEST_PRICE_CHANGED: '202',
  REQUEST_PRICE_CHANGED_ALLOW_BOOK: '201',
  UNIT_NOT_AVAILABLE_FOR_BOOKING: '203',
  PARTIAL_UPDATE: '301',
} as const;
export type ResponseCode = (typeof ResponseCode)[keyof typeof ResponseCode];

/** Shown wherever a failure carries no message of its own. */
export const GenericErrorMessage =
  'There was an error in processing this request. Please try again later';
