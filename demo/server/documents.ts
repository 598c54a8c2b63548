import { type Fields, faultsOf, id, oneOf, optional, text } from '../contract/kinds';
import { sessionOf } from '../records/sessions';
import type { Context } from './context';
import { type Media, mediaFor } from '../media';

/** Where links to documents lead. */
export const DOCUMENT_PATH = '/610docgen/dlFilePDF.aspx';

/** A prospect has neither a name nor a token. */
const who = { org: id, username: text, password: text };
/** What a link may name beside the user: one of these sets. */
const LINKS: Fields[] = [
  { propertyId: id, docId: id },
  { propertyId: id, paymentDocId: id, paymentId: optional(id) },
  { fileName: id, documentType: oneOf('0', '1', '2'), random: optional(id) },
  { interestDocId: id, interestId: optional(id) },
];
const NAMES = ['docId', 'paymentDocId', 'fileName', 'interestDocId'];

const plain = (status: number, text: string): Media => ({
  status,
  type: 'text/plain; charset=utf-8',
  body: Buffer.from(text),
});

/** The document behind a link: the uploaded bytes, or a drawn page in the type that its name ends in. */
export async function documentFor({ world, log }: Context, query: URLSearchParams): Promise<Media> {
  const sent = Object.fromEntries(query);
  const fits = LINKS.some((link) => faultsOf({ ...who, ...link }, sent).length === 0);
  log.add('dlFilePDF.aspx', {}, sent, fits ? [] : ['the link names no document in a known way']);
  const { org: OrgName, username: UserName, password: Password } = sent;
  const session = sessionOf(world.people, world.organisations, { OrgName, UserName, Password });
  const name = NAMES.map((key) => sent[key]).find(Boolean) ?? '';
  const kept = world.uploads.find(name);
  // The id of an upload stands for a prospect's token: only those learn it who may open the upload.
  if (!session && (UserName || !kept)) return plain(403, 'Please sign in again.');
  if (!name) return plain(404, 'There is no such document.');
  if (kept) return { status: 200, type: kept.type, body: kept.bytes };
  const stem = encodeURIComponent(name.replace(/\.\w+$/, ''));
  const drawn = /\.(jpe?g|png)$/i.test(name)
    ? `/media/interior/${stem}.svg`
    : `/media/file/${stem}.pdf`;
  return (await mediaFor(drawn, new URLSearchParams())) ?? plain(404, 'There is no such document.');
}
