/** Settings of a build; `settings.json` beside the start page may replace them. */
export interface Environment {
  production: boolean;
  /** Sent as `Ver` with every request. */
  appVersion: string;
  /** Property id of web analytics; empty: none. */
  gaKey: string;
  /** Container code of the tag manager; empty: none. */
  gtmKey: string;
  /** Seconds after which a plain request fails. */
  TIME_OUT: number;
  /** Address of the web service; endpoint names follow it directly. */
  SERVICE_BASE_URL: string;
  /** Address of the page that shows documents. */
  DOC_VIEW_PATH: string;
  /** Address of the search for nearby places. */
  MAP_URL: string;
  /** The referrer that this search expects. */
  MAP_REFERRER: string;
  /** Browser key of the map service; empty: no maps. */
  MAP_KEY: string;
  /** Address of a module that stands in for the map service's script; empty: none does. */
  MAP_SCRIPT: string;
  /** Address of the socket that announces unit changes. */
  SOCKET_ENDPOINT: string;
  /** The key that the socket expects. */
  SOCKET_KEY: string;
  /** App id of the chat messenger; empty: none. */
  INTERCOM_APP_ID: string;
}

/** What makes a build one organisation's own. */
export interface Branding {
  /** Organisation code; empty in the general build. */
  ORG_CODE: string;
  /** Language of the sign-in screens. */
  DEFAULT_LANGUAGE: number;
  STATUS_BAR_COLOR: string;
}

/** Addresses of other people's services that links lead to. */
export interface LinkHosts {
  WHATSAPP_SHARE_URL: string;
  WHATSAPP_WEB_URL: string;
  LINE_SHARE_URL: string;
  /** The page that people agree with when they ask for an account. */
  PRIVACY_POLICY_URL: string;
  PLAY_STORE_URL: string;
  APP_STORE_URL: string;
}
