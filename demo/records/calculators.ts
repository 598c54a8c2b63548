import { INDONESIA, MALAYSIA } from './market';
import type { Project } from './project';

const basics = {
  DefaultLoanPer: 75,
  DefaultLoanTenure: 30,
  DefaultInterestRate: 3.5,
  Tdsrmsr: 0,
  HideTDSR: false,
  HideMSR: false,
  EnableCurrency: true,
  PsEnable: true,
};
const options = (...labels: string[]) => labels.map((Label, i) => ({ Label, Value: i + 1 }));

const singapore = {
  ...basics,
  PsType: 1,
  PsSGOptionPercentage: 5,
  PsSingaporeConfig: {
    ResidencyOptions: options('Citizen', 'Permanent resident', 'Foreigner'),
    PropertyProfileOptions: options('First property', 'Second property', 'Third or later'),
  },
};

/** Instalments on the down payment, then on the balance, and a last sum; for the first price only. */
const indonesia = {
  ...basics,
  HideTDSR: true,
  HideMSR: true,
  PsType: 3,
  PsIDConfig: [
    {
      PsIDPriceNum: 1,
      PsIDType: 3,
      PsIDDpType: 1,
      PsIDDpPercentage: 20,
      PsIDDpDueAfterBookingDays: 14,
      PsIDDpNumberInstallments: 4,
      PsIDCashNumInstallments: 12,
      PsIDCashDueAfterBookingDays: 150,
      PsLastLumpSumPercentage: 10,
    },
  ],
};

/** How the calculator works in a project. */
export function calculatorOf({ market, number }: Project) {
  if (market === MALAYSIA) return { ...basics, PsType: 2 };
  if (market === INDONESIA) return indonesia;
  // Linden Court takes its schedules from the server's templates.
  return number === 4 ? { ...basics, PsType: 0 } : singapore;
}
