import { NO_REPLY } from '../screen';
import { changed, SILENCE, type Trouble } from './network';

/** The browser logs a reply that fails, and so does the map, on purpose. */
export const EXPECTED_LOGS = new RegExp(`${NO_REPLY.source}|^maps loading error`);

/** The ways in which a reply fails to come. */
export const NO_REPLIES: Record<string, Trouble> = {
  failed: (route) => route.fulfill({ status: 500, body: 'Server error' }),
  dropped: (route) => route.abort(),
  silent: SILENCE,
};

/** Replies with null instead of their lists: of the outermost, and of those in the entries of a list. */
export const NO_LISTS: Record<string, Trouble> = {
  'lists null': changed((reply) => withoutLists(reply, 0)),
  'inner lists null': changed((reply) => withoutLists(reply, 1)),
};

/** Keeps the given number of levels of lists. */
function withoutLists(value: unknown, levels: number): unknown {
  if (Array.isArray(value))
    return levels ? value.map((one) => withoutLists(one, levels - 1)) : null;
  if (!value || typeof value !== 'object') return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => [name, withoutLists(one, levels)]),
  );
}
