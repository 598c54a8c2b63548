/** The values in the address that opened the app; a missing one is an empty text. */
export interface StartLink {
  /** Signs a user of the agent portal in. */
  readonly accessToken: string;
  /** A language id or code. */
  readonly lang: string;
  /** "0" leaves out the menu. */
  readonly leftnav: string;
  /** The record that the first screen shows. */
  readonly id: string;
  /** A place in `DeepLinkPages`. */
  readonly page: string;
}

/** Whether a link names its language by code: a prospect is then signed in again in it. An id changes nothing. */
export function isLanguageCode(lang: string): boolean {
  return Number.isNaN(Number(lang));
}

/**
 * Reads the start link, and takes out of the address and out of the browser's history what may end the stored sign-in:
 * nobody else may see the token, and a reload would end the new sign-in as well.
 */
export function takeStartLink(): StartLink {
  const address = new URL(location.href);
  const value = (name: string) => address.searchParams.get(name) ?? '';
  const link = {
    accessToken: value('access_token'),
    lang: value('lang'),
    leftnav: value('leftnav'),
    id: value('id'),
    page: value('page'),
  };
  const spent = isLanguageCode(link.lang) ? ['access_token', 'lang'] : ['access_token'];
  if (spent.some((name) => address.searchParams.has(name))) {
    for (const name of spent) address.searchParams.delete(name);
    history.replaceState(history.state, '', address);
  }
  return link;
}
