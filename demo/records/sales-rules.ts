import { moment, shortDay } from './calendar';
import { dice } from './chance';
import { MALAYSIA, priceLine, rounded } from './market';
import type { Project } from './project';
import { ballotBuyerForm, ballotForm } from './form-fields';

const YEAR_END = 180;

/** A price reduction: an amount for `Type` 0, else a percentage. */
export interface Discount {
  Id: string;
  Title: string;
  Quantum: number;
  QuantumFormated: string;
  Type: number;
  InChain: boolean;
  ChainOrder: number;
}

/** Price reductions that a project offers; in a chain, each counts on what the one before left. */
export function discountsOf({ number, market }: Project) {
  if (number > 7 || number === 6) return [];
  const row = (n: number, Title: string, Quantum: number, more = {}) => ({
    Id: `D${number}-${n}`,
    Title,
    Quantum,
    QuantumFormated: `${Quantum}%`,
    Type: 1,
    ApplyDefault: false,
    InChain: true,
    ChainOrder: n,
    ExpiryDate: shortDay(moment(YEAR_END)),
    ...more,
  });
  const sum = rounded(market.step, 10_000 / market.inDollars);
  return [
    row(1, 'Launch', 1.75, { ApplyDefault: true }),
    row(2, 'Early bird', 2),
    row(3, 'Move-in voucher', sum, {
      Type: 0,
      QuantumFormated: priceLine(market, sum),
      InChain: false,
      ExpiryDate: '',
    }),
  ];
}

/** Extras that can be bought with a unit of a project. */
export function addonsOf({ number, market }: Project) {
  const row = (Name: string, dollars: number, MaxPerBooking: number) => ({
    Name,
    PriceOptionRange: dollars
      ? priceLine(market, rounded(market.step, dollars / market.inDollars))
      : '',
    MaxPerBooking,
  });
  if (![1, 3, 4, 5].includes(number)) return [];
  return [row('Car park', 40_000, 2), row('Storeroom', 12_000, 1), row('Bicycle place', 0, 2)];
}

/** Switches of the reservation form: a name and "True", or a record as text. */
export function reservationForm(project: Project) {
  const on = (FieldName: string, value = true) => ({ FieldName, Label: value ? 'True' : 'False' });
  const deposit = rounded(project.market.step, 5000 / project.market.inDollars);
  return [
    on('EnableHold'),
    on('EnableDiscount', discountsOf(project).length > 0),
    on('ShowManageAddons', addonsOf(project).length > 0),
    on('EnableResViewBtn'),
    { FieldName: 'DepositSettings', Label: JSON.stringify({ DefaultDepositAmount: deposit }) },
  ];
}

/** Rights on bookings. Harbour One writes flags as numbers, the others as true and false. */
export function bookingRights({ number, market }: Project) {
  const yes = number === 1 ? 1 : true;
  const no = number === 1 ? 0 : false;
  return {
    BookUser: yes,
    ReqSold: yes,
    BookAdmin: yes,
    SoldAdmin: yes,
    AllowSubmitInterest: yes,
    DisableInterest: no,
    AllowInterestSoldUnit: no,
    NumberOfInterestUnit: 5,
    maxUnitInterest: 3,
    showURA: market === MALAYSIA ? no : yes,
    showESignIn: yes,
  };
}

/** How a project's ballots go: by priority on a unit, or by event. */
export function ballotConfig({ number }: Project) {
  const ways = { EnableUnitPriority: number !== 7, StartLaunchEvent: number !== 6 };
  if (![1, 5, 6, 7, 8].includes(number)) return ways;
  return {
    ...ways,
    MaxPriorityPerUnit: 5,
    MaxUnitPerBallot: 5,
    StatusConfig: {
      '0': 'lbl_Pending',
      '1': 'lbl_Approved',
      '2': 'lbl_Rejected',
      '3': 'lbl_NotBuying',
    },
    SectionConfig: [
      { FieldName: 'UnitInterest', Required: number === 6 },
      { FieldName: 'UnitPriority', Required: number !== 7 },
    ],
    PaymentType: [
      { Id: 1, Name: 'Cheque' },
      { Id: 2, Name: 'Transfer' },
    ],
    BallotFieldSettings: ballotForm,
    BuyerFieldSettings: ballotBuyerForm,
  };
}

/** What a district is liked for. */
const SETTING: Record<string, string> = {
  Central: 'City centre',
  Riverside: 'River view',
  'Harbour East': 'Sea view',
  'South Bay': 'Near the beach',
  'Garden Ring': 'By the park',
  'North Hill': 'Hill view',
  'West Vale': 'Green quarter',
};

/** Two tags for a project's card. */
export function listingTags({ organisation, number, location, launch, ready }: Project): string[] {
  const roll = dice(`${organisation}/tags of ${number}`);
  const when = launch > 0 ? 'Coming soon' : launch > -120 ? 'New' : ready < 450 ? 'Ready soon' : '';
  const extra = roll.pick(['Near the station', 'Family homes', 'Pool', 'Pets welcome']);
  return [when, SETTING[location] ?? '', extra].filter(Boolean).slice(0, 2);
}
