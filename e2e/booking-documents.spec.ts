import type { Locator, Page } from '@playwright/test';
import { idOf } from '../demo/records/chance';
import { expect, test } from './fixture';
import { sentTo } from './organisation';
import { Phone } from './phone';
import { answer, barriers, button, isWide, NO_REPLY, replyLate } from './screen';
import { ANN } from './session';
import { pointOf, swipe } from './touch';
import { chooseFromMenu, unitPage } from './units';

test.use({ user: ANN });

const BookingId = idOf('booking', 4);
const PICTURE = {
  name: 'card.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
    'base64',
  ),
};

const form = (page: Page) => page.locator('app-booking-detail');
const card = (page: Page, name: string) => page.getByRole('group', { name, exact: true }).last();
const viewer = (page: Page) => page.locator('ion-modal.modal-full-screen');
const closeViewer = (page: Page) => viewer(page).getByRole('button', { name: 'Close' }).click();

const openView = (page: Page) => page.goto(`/booking-detail-view/${BookingId}`);

async function openNewBooking(page: Page): Promise<void> {
  await page.goto(unitPage('#08-01'));
  await button(page, 'Sell / Reserve').click();
}

async function upload(page: Page, slot: Locator, file = PICTURE): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await slot.getByRole('button', { name: 'Upload' }).click();
  await (await chooser).setFiles(file);
}

/** Draws a stroke from the middle of the pad: with a finger, or on a wide screen with the mouse. */
async function draw(page: Page, x: number, y: number): Promise<void> {
  const pad = page.getByRole('img', { name: 'Sign here' });
  await pad.hover();
  if (!isWide(page)) return swipe(page, pad, { x, y });
  const from = await pointOf(pad);
  await page.mouse.down();
  await page.mouse.move(from.x + x, from.y + y, { steps: 10 });
  await page.mouse.up();
}

/** How many pixels of the pad are drawn on. */
const ink = (page: Page) =>
  page.getByRole('img', { name: 'Sign here' }).evaluate((canvas: HTMLCanvasElement) => {
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
    return data.filter(Boolean).length;
  });

test(
  'a file for a new booking is uploaded, opened and removed; a failure leaves the slot',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await openNewBooking(page);
    const slot = card(page, 'Sale agreement');

    await upload(page, slot, { ...PICTURE, name: 'letter.pdf', mimeType: 'application/msword' });
    await answer(page, 'Please choose a picture or a PDF file.');
    await control.next('UploadBookingDoc', { fail: 500 });
    await upload(page, slot);
    await answer(page, 'The document could not be uploaded.');
    await control.next('UploadBookingDoc', { reply: { Document: null, Message: 'Too large' } });
    await upload(page, slot);
    await answer(page, 'Too large');

    await upload(page, slot);
    await slot.getByRole('button', { name: /Ann Lee/ }).click();
    await expect(viewer(page).locator('img').first()).toHaveJSProperty('naturalWidth', 1);
    await closeViewer(page);
    const uploads = await control.log('UploadBookingDoc');
    expect(uploads).toHaveLength(3);
    expect(uploads[2]?.body).toMatchObject({ TemplateId: 'agreement' });
    expect(uploads[2]?.body).toHaveProperty('ReferenceId');
    expect(uploads[2]?.body).not.toHaveProperty('BookingId');

    await chooseFromMenu(slot, 'Remove');
    await expect(slot.getByRole('button', { name: 'Upload' })).toBeVisible();
  },
);

test('a camera picture replaces a document', { tag: '@phone' }, async ({ page, control }) => {
  await Phone.around(page, 'android');
  await page.route('**/_capacitor_file_/**', (route) =>
    route.fulfill({ body: PICTURE.buffer, contentType: 'image/jpeg' }),
  );
  await openView(page);
  const slot = card(page, 'Identity card');
  await chooseFromMenu(slot, 'Replace');
  await button(page, 'Camera').click();
  await expect(page.locator('ion-toast')).toContainText('uploaded');

  await slot.getByRole('button', { name: /Ann Lee/ }).click();
  await expect(viewer(page).locator('img').first()).toHaveJSProperty('naturalWidth', 1);
  expect(await control.log('UploadBookingDoc')).toMatchObject([{ body: { BookingId } }]);
  await closeViewer(page);
  await slot.getByRole('button', { name: 'More' }).click();
  await expect(page.locator('ion-popover button')).toHaveText(['Replace', 'Versions']);
});

test(
  'an iPhone offers only PDFs as files, and reports a refused camera',
  { tag: '@phone' },
  async ({ page, control }) => {
    const phone = await Phone.around(page, 'ios', {
      Camera: {
        getPhoto: () => Promise.reject(new Error('No picture')),
        checkPermissions: () => ({ camera: 'denied', photos: 'granted' }),
      },
    });
    await openView(page);
    const slot = card(page, 'Sale agreement');
    const pickFrom = async (name: string) => {
      await slot.getByRole('button', { name: 'Upload' }).click();
      await page.getByRole('button', { name, exact: true }).click();
      await expect(page.locator('ion-action-sheet')).toHaveCount(0);
    };

    await pickFrom('Photo library'); // closed without a picture, which needs no alert
    await expect.poll(() => phone.askedFor('Camera', 'checkPermissions')).toHaveLength(1);
    await pickFrom('Camera');
    await answer(page, 'Please allow the app to use the camera');

    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), pickFrom('File')]);
    expect(await chooser.element().getAttribute('accept')).toBe('.pdf');
    await chooser.setFiles({
      name: 'Scan',
      mimeType: 'application/pdf',
      buffer: Buffer.from('%PDF'),
    });
    await expect(slot.locator('.owicon-document-pdf')).toBeVisible();
    expect(await control.log('UploadBookingDoc')).toHaveLength(1);
  },
);

test('a document is generated, signed by two, and opens', async ({
  page,
  control,
  expectedErrors,
}) => {
  expectedErrors.push(NO_REPLY);
  await openView(page);
  const slot = card(page, 'Option to purchase');
  await slot.getByRole('button', { name: 'Generate' }).click();
  await expect(viewer(page).locator('canvas').first()).toBeVisible();
  await closeViewer(page);

  await chooseFromMenu(slot, 'Sign document');
  await draw(page, 120, -60);
  await expect(button(page, 'Buyer Done')).toBeVisible();
  await button(page, 'Agent').click();
  await expect.poll(() => ink(page)).toBe(0);
  await draw(page, -80, 40);
  await button(page, 'Clear').click();
  await expect.poll(() => ink(page)).toBe(0);
  await draw(page, -40, -80);
  expect(await barriers(page, 'app-nv-booking-doc-signature')).toEqual([]);

  // Neither another tab nor another size wipes a signature.
  await button(page, 'Buyer Done').click();
  const pad = page.getByRole('img', { name: 'Sign here' });
  const width = await pad.getAttribute('width');
  await page.setViewportSize({ width: 700, height: 390 });
  await expect(pad).not.toHaveAttribute('width', width!);
  await expect.poll(() => ink(page)).toBeGreaterThan(100);

  // Nor does Back: a stroke from the edge of a phone's screen may count as one.
  await page.evaluate(() => history.back());
  await answer(page, 'Close anyway?', 'Cancel');
  await expect.poll(() => ink(page)).toBeGreaterThan(100);

  // Nor does a failure, after which both signatures are still there.
  await control.next('GenerateBookingDoc', { fail: 500 });
  await page.getByRole('button', { name: 'Done', exact: true }).click();
  await answer(page, 'could not be generated');
  await chooseFromMenu(slot, 'Sign document');
  await expect.poll(() => ink(page)).toBeGreaterThan(100);
  await page.getByRole('button', { name: 'Done', exact: true }).click();

  await expect(viewer(page).locator('canvas').first()).toBeVisible();
  const image: unknown = expect.stringMatching(/^data:image\/png/);
  expect((await control.log('GenerateBookingDoc'))[2]?.body).toMatchObject({
    TemplateId: 'option',
    Signature: { Signatory1: image, Signatory2: null, Signatory3: image },
  });
});

test(
  'what one buyer has drawn isn’t offered to another in the form',
  { tag: '@desktop' },
  async ({ page, control, expectedErrors }) => {
    expectedErrors.push(NO_REPLY);
    await page.goto(`/booking-detail-view/${idOf('booking', 14)}`);
    await card(page, 'Sale agreement').getByRole('button', { name: 'Generate' }).click();
    await closeViewer(page);
    await button(page, 'Edit').click();
    const sign = () =>
      chooseFromMenu(form(page).getByRole('group', { name: 'Sale agreement' }), 'Sign document');
    await sign();
    await draw(page, 120, -60);
    await control.next('GenerateBookingDoc', { fail: 500 });
    await page.getByRole('button', { name: 'Done', exact: true }).click();
    await answer(page, 'could not be generated');

    await page.route('**/GetBookingDetails', async (route) => {
      const json = (await (await route.fetch()).json()) as {
        BookingDetails: { Buyers: { Name: string }[] };
      };
      json.BookingDetails.Buyers[0]!.Name = 'Ida Moss';
      await route.fulfill({ json });
    });
    await sign();
    await expect(page.getByRole('img', { name: 'Sign here' })).toBeVisible();
    expect(await ink(page)).toBe(0);
  },
);

test(
  'a buyer comes from the newest search, and the address from a place',
  { tag: '@phone' },
  async ({ page, control }) => {
    await openNewBooking(page);
    await button(page, 'Add Buyer').click();
    const buyer = card(page, 'Buyer 2');
    await buyer.getByRole('button', { name: 'Select lead' }).click();
    await control.next('GetBuyerSearchResult', { pending: true, reply: { SearchResult: null } });
    await page.getByRole('searchbox').pressSequentially('dan');
    await expect.poll(() => control.log('GetBuyerSearchResult')).toHaveLength(1);
    await page.getByRole('searchbox').press('a');
    await expect(button(page, 'Dana Koh')).toBeVisible();
    await replyLate(page, control, 'GetBuyerSearchResult');
    expect(await barriers(page, 'app-nv-booking-buyer-search')).toEqual([]);
    await button(page, 'Dana Koh').click();
    await expect(buyer.getByRole('textbox', { name: 'Name*' })).toHaveValue('Dana Koh');
    expect(await sentTo(control, 'GetBuyerSearchResult')).toMatchObject([
      { Keyword: 'dan', Section: 2 },
      { Keyword: 'dana', Section: 2 },
    ]);

    const address = buyer.getByRole('textbox', { name: 'Address' });
    await address.clear();
    await address.pressSequentially('Lan');
    await button(page, /12 Lantern Quay/).tap();
    await expect(address).toHaveValue('12 Lantern Quay');
    await expect(buyer.getByRole('textbox', { name: 'Postal code' })).toHaveValue('098112');
    await expect(card(page, 'Suggestions')).toBeHidden();
  },
);

test(
  'configured fields take all or none of a long list and a pasted phone, unless they are read-only',
  { tag: '@desktop' },
  async ({ page, control }) => {
    const SelectionValues = Array.from({ length: 11 }, (_, i) => ({
      Value: i + 1,
      Label: `No ${i}`,
    }));
    const field = (FieldName: string, Type: number, more?: object) => {
      return { FieldName, Label: FieldName, Type, SelectionValues, DisplayOrder: 99, ...more };
    };
    await page.route('**/getBookingFormSetting', async (route) => {
      const json = (await (await route.fetch()).json()) as {
        BookFormConfig: { BookingConfig: { BuyerFields: object[] } };
      };
      json.BookFormConfig.BookingConfig.BuyerFields.push(
        field('Wishes', 4, { Required: 1 }),
        field('Granted', 4, { Required: 1, ReadOnly: 1, DefaultValue: '2' }),
      );
      await route.fulfill({ json });
    });
    await openNewBooking(page);
    const select = (name: string) => form(page).locator(`[data-field="${name}"] ion-select`);
    const tickAllOrNone = async () => {
      await select('Wishes').click();
      await page.getByRole('checkbox', { name: 'Select or deselect all' }).click();
      await page.keyboard.press('Escape');
      await expect(page.getByRole('searchbox')).toBeHidden();
    };

    await expect(select('Granted').getByRole('button')).toBeDisabled();
    await tickAllOrNone();
    await expect(select('Wishes')).toContainText('No 10');
    await tickAllOrNone();
    await expect(select('Wishes')).not.toContainText('No 10');
    await tickAllOrNone();
    await form(page).getByRole('textbox', { name: 'Name' }).fill('Ida Moss');
    await form(page).getByRole('textbox', { name: 'Mobile' }).fill('+60 12-345 6789');
    // As on an iPhone, where a tap on a button leaves the focus in the box.
    await form(page).getByRole('button', { name: 'Reserve', exact: true }).dispatchEvent('click');
    await expect
      .poll(async () => (await control.log('RequestBooking'))[0]?.body['BookingInfo'])
      .toMatchObject({
        Buyers: [{ Mobile: '+60 123456789', Wishes: '1,2,3,4,5,6,7,8,9,10,11', Granted: '2' }],
      });
  },
);
