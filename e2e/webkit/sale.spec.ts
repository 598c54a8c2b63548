import { expect } from '@playwright/test';
import { idOf } from '../../demo/records/chance';
import { BEN } from '../session';
import { signIn, test } from './fixture';
import { fill, press } from './user';

const LEAD = 'Theo Marsh';

/** Runs in the page: the text of the first drawn page of a PDF. */
const readPage = () => document.querySelector('app-pdf-page canvas')?.textContent;

/** Runs in the page: what the user sees of its texts. */
const readScreen = () =>
  getComputedStyle(document.documentElement).opacity === '0' ? '' : document.body.innerText;

test('a brochure, a paid booking, and nothing to see after the sign-out', async ({
  safari,
  organisation: { address },
}) => {
  await safari.goto(`${address}/project-detail/${idOf('project', 1)}`);
  await signIn(safari, BEN);

  await test.step('reads a brochure', async () => {
    await press(safari, 'View all files');
    await press(safari, 'Fact Sheet');
    await expect.poll(() => safari.evaluate(readPage, 0)).toContain('Harbour One: Fact sheet');
  });

  await test.step('books a unit, and pays the deposit', async () => {
    const unit = `/project/${idOf('project', 2)}/unit-details/${idOf('unit', 20_004)}`;
    await safari.goto(address + unit);
    await press(safari, 'Sell / Reserve');
    await press(safari, 'Pay Online');
    await press(safari, 'Pay now');
    await fill(safari, 'Name*', 'Ida Moss');
    await fill(safari, 'Mobile*', '81234567');
    await press(safari, 'Reserve');
    const isPaying = async () =>
      (await safari.addresses()).some((open) => open.endsWith('payment.html'));
    // Safari may refuse a window that opens after a request. Then the app asks for a tap.
    const isAsked = async () => (await safari.evaluate(readScreen, 0)).includes('in a new window?');
    await expect.poll(async () => (await isPaying()) || (await isAsked())).toBe(true);
    if (!(await isPaying())) await press(safari, 'OK');
    await expect.poll(isPaying).toBe(true);
  });

  await test.step('leaves no leads behind for Back', async () => {
    await safari.goto(`${address}/lead-management`);
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain(LEAD);
    await safari.goto(`${address}/settings`);
    await press(safari, 'Sign out');
    await press(safari, 'OK');
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain('Forgot password?');
    await safari.goBack();
    expect(await safari.evaluate(readScreen, 0)).not.toContain(LEAD);
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain('Forgot password?');
  });
});

test('a page starts, even if the one before was left while it was reading the store', async ({
  safari,
  organisation: { address },
}) => {
  await safari.goto(`${address}/settings`);
  await signIn(safari, BEN);
  for (let visit = 0; visit < 10; visit++) {
    await expect.poll(() => safari.evaluate(readScreen, 0)).toContain('Sign out');
    await safari.goto(`${address}/settings?visit=${visit}`);
  }
});
