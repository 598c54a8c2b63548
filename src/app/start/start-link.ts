/** What the address said with which the app was opened; a value that it lacked is an empty text. */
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

/** Reads the start link, and takes the token out of the address and out of the browser's history. */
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
  if (address.searchParams.has('access_token')) {
    address.searchParams.delete('access_token');
    history.replaceState(history.state, '', address);
  }
  return link;
}
