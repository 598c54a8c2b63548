import type { Id } from '#core/models/id';
import { cachedFields, type CachedSettings } from './store-table';

/** The app's state in memory. */
export interface RunningState {
  /** `page` of the start address: a place in `DeepLinkPages`. */
  deepLinkPage: number;
  /** `id` of the start address. */
  deepLinkId: string | undefined;
  /** `access_token` of the start address. */
  accessToken: string | undefined;
  /** `lang` of the start address: a language id, or the text as it came with a token. */
  lang: Id | undefined;

  /** A stack plan is shown inside another web page. */
  embed: boolean;

  hideBurgerMenu: boolean;

  /** The breadcrumb bar is moved up out of view. */
  translateBreadCrumb: boolean;

  prospectFirstTimeLoaded: boolean;
  /** The next settings sync sends which projects are cached. */
  isSyncProjectList: boolean;
  /** A two-factor modal is open. */
  isOTPModalOpen: boolean;
  /** The user was told in this run that the password has expired. */
  pwdExpiredShown: boolean;
}

const noSettings = Object.fromEntries(
  [...cachedFields].map(([row, field]) => [field, row.start]),
) as CachedSettings;

/** How the app starts. */
export const startValues = (): CachedSettings & RunningState => ({
  ...noSettings,
  deepLinkPage: 0,
  deepLinkId: undefined,
  accessToken: undefined,
  lang: undefined,
  embed: false,
  hideBurgerMenu: false,
  translateBreadCrumb: false,
  prospectFirstTimeLoaded: false,
  isSyncProjectList: false,
  isOTPModalOpen: false,
  pwdExpiredShown: false,
});
