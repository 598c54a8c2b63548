// @ts-check
// A long booking form: a keystroke is painted at once, however many fields there are.
import { keyToPaint, medianOf, slowDown } from '../measure.mjs';

const FIELDS = 30;
const KEYSTROKES = 9;
const UNIT =
  '/project/00000000-0000-4000-8003-000000000001/unit-details/00000000-0000-4000-8004-000000002759';

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const phone = await stage.signedIn();
  await stage.control('next', {
    endpoint: 'getBookingFormSetting',
    reply: { BookFormConfig: longForm() },
  });
  const page = await phone.newPage();
  const tap = (/** @type {string} */ name) => page.getByRole('button', { name }).tap();
  await page.goto(UNIT);
  for (const name of ['Sell / Reserve', 'Add Buyer', 'Add Buyer', 'Add Deposit']) await tap(name);
  await page
    .locator('app-nv-booking-input')
    .nth(3 * FIELDS)
    .waitFor();

  await slowDown(page);
  const boxes = {
    "a buyer's field": page.locator('#frmBookingBuyer3').getByLabel('Field 16'),
    'a deposit with its sums': page.locator('#divPartialDeposit1').getByLabel('Amount'),
  };
  const rows = [];
  for (const [name, box] of Object.entries(boxes)) {
    await box.focus();
    const value = await medianOf(KEYSTROKES, () => keyToPaint(page, '1'));
    rows.push({
      what: `Booking form of 3 × ${FIELDS} fields: keystroke in ${name}, slow CPU`,
      value,
      unit: 'ms',
      limit: 100,
    });
  }
  return rows;
}

/** Settings whose buyers have texts, choices, dates, phones and numbers in turn. */
function longForm() {
  const types = [1, 3, 7, 9, 10];
  const BuyerFields = Array.from({ length: FIELDS }, (_, index) => ({
    FieldName: `F${index + 1}`,
    Label: `Field ${index + 1}`,
    Type: types[index % types.length],
    Required: 1,
    SelectionValues: [1, 2, 3].map((Value) => ({ Value, Label: `Choice ${Value}` })),
  }));
  const BookingPaymentSetting = [{ FieldName: 'Amount', Label: 'Amount', Type: 10, Required: 1 }];
  return {
    BookingConfig: { BuyerFields, BookingPaymentSetting },
    PropertyConfig: { DepositConfig: { AllowPartial: 1, MaxDeposit: 3, DepositPercentage: 5 } },
  };
}
