/** Endpoints of e-mail. */
export const EmailEndpoints = {
  ENDPOINT_GET_BUYERS_FOR_AGENT: 'getbuyersforagent',
  ENDPOINT_GET_FILES: 'getfiles',
  ENDPOINT_SEND_EMAIL: 'sendEmailToBuyer',
  ENDPOINT_SENDEMAIL2: 'sendEmail2',
  ENDPOINT_SENDEMAIL_DELETE_ACCOUNT: 'sendEmailDeleteAccount',
} as const;
export type EmailEndpoints = (typeof EmailEndpoints)[keyof typeof EmailEndpoints];
