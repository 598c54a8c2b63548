import { expect } from '@playwright/test';
import { BEN } from '../session';
import { signIn, test } from './fixture';

/** The card that is read, counted from the last: far enough from the end not to ask for the next page. */
const READ = 18;

/** A group of the lead list, with its leads from one position to another. */
const group = (Title: string, Count: number, from: number, to: number) => ({
  Title,
  Count,
  Leads: Array.from({ length: to - from }, (_, row) => ({ Id: `${Title}-${from + row}` })),
});

/** Runs in the page: scrolls a card into view, counted from the last. */
const scrollTo = (fromEnd: number) =>
  [...document.querySelectorAll('app-lead-list-item')].at(-fromEnd)?.scrollIntoView();

/** Runs in the page: the number of cards, and how far below the top of the content the given one from the end is. */
const readCards = (fromEnd: number) => {
  const cards = [...document.querySelectorAll('app-lead-list-item')];
  const topOf = (element?: Element | null) => element?.getBoundingClientRect().top ?? 0;
  const card = cards.at(-fromEnd);
  return {
    count: cards.length,
    place: Math.round(topOf(card) - topOf(card?.closest('ion-content'))),
  };
};

/** Runs in the page: whether the card of an offered lead is there, and no longer grows. */
const showsOffer = () => !!document.querySelector('app-nv-new-leads .frame:not(.entering)');

test('what is read stays in its place while cards come or go above it', async ({
  safari,
  organisation,
}) => {
  const plan = (LeadsLists: object[], effect?: object) =>
    organisation.next('LeadList', { reply: { LeadsLists }, ...effect });
  const done = group('Done', 20, 0, 20);
  await plan([group('New', 90, 0, 50), done]);
  await plan([group('New', 90, 50, 80), { ...done, Leads: [] }], { pending: true });
  // A colleague has moved ten leads, so the list ends early, and all pages are loaded once more.
  await plan([group('New', 70, 0, 0), { ...done, Leads: [] }], { pending: true });
  await plan([group('New', 70, 10, 80), done], { times: 3 });

  await organisation.next('OfferedLeads', { pending: true });

  await safari.goto(`${organisation.address}/lead-management`);
  await signIn(safari, BEN);
  const read = () => safari.evaluate(readCards, READ);
  await expect.poll(read).toMatchObject({ count: 70 });
  await safari.evaluate(scrollTo, READ);
  const first = await read();
  await organisation.release('OfferedLeads');
  await expect.poll(() => safari.evaluate(showsOffer, 0)).toBe(true);
  expect(await read()).toEqual(first);

  for (const [request, count] of [100, 90].entries()) {
    await safari.evaluate(scrollTo, 1);
    await expect.poll(async () => (await organisation.log('LeadList')).length).toBe(request + 2);
    await safari.evaluate(scrollTo, READ);
    const { place } = await read();
    await organisation.release('LeadList');
    await expect.poll(read).toEqual({ count, place });
  }
});
