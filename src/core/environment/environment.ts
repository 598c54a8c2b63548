import type { Branding, Environment, LinkHosts } from '#core/models/environment';

/**
 * The build's settings, with those of `settings.json` laid over them before the app starts.
 * Read a value where it is used, not while a file is being imported: it may still change then.
 */
export const environment: Environment & Branding & LinkHosts = {
  production: true,
  appVersion: '8832',
  gaKey: '',
  gtmKey: '',
  TIME_OUT: 30,
  SERVICE_BASE_URL: '/820/api/',
  DOC_VIEW_PATH: '/610docgen/dlFilePDF.aspx',
  MAP_URL: '/nearbySearch',
  MAP_REFERRER: '',
  MAP_KEY: '',
  MAP_SCRIPT: '',
  SOCKET_ENDPOINT: '/',
  SOCKET_KEY: '',
  INTERCOM_APP_ID: '',

  ORG_CODE: '',
  DEFAULT_LANGUAGE: 0,
  STATUS_BAR_COLOR: '#ffffff',

  WHATSAPP_SHARE_URL: 'https://api.whatsapp.com',
  WHATSAPP_WEB_URL: 'https://web.whatsapp.com',
  LINE_SHARE_URL: 'https://line.me',
  PRIVACY_POLICY_URL: '/customer-service/privacy',
  PLAY_STORE_URL: 'https://play.google.com/store/apps/details',
  APP_STORE_URL: 'https://apps.apple.com',
};
