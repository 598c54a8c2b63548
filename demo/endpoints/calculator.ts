import { signedIn } from '../contract/endpoint';
import { id, number } from '../contract/kinds';
import { schedulePath } from '../media';
import { idOf } from '../records/chance';
import { INDONESIA, MALAYSIA, type Market, SINGAPORE, priceLine, rounded } from '../records/market';
import { addonsOf } from '../records/sales-rules';
import { nothing } from './units';

const TEMPLATES = ['Progressive', 'Deferred'].map((Title, i) => ({
  Id: idOf('setting', 9001 + i),
  Title,
  Url: '',
}));
const MONEY: Market[] = [SINGAPORE, MALAYSIA, INDONESIA];

const empty = { Filter: nothing, Sort: nothing };

/** Extras, other currencies and payment schedules. */
export const calculator = {
  loadAddonOptionsAndPreAssignedAddonItems: signedIn(
    { ProjectId: id, UnitId: id, ...empty },
    ({ ProjectId }, { world, session }) => {
      const project = world.project(ProjectId, session);
      const Addons = project ? addonsOf(project) : [];
      return Addons.length ? { Addons } : { Code: '2', Message: 'There is nothing to add.' };
    },
  ),
  calcCurrency: signedIn(
    { ProjectId: id, TransPrice: number, ...empty },
    ({ ProjectId, TransPrice }, { world, session }) => {
      const own = world.project(ProjectId, session)?.market ?? SINGAPORE;
      return {
        ConvertedCurrencies: MONEY.filter((market) => market !== own).map((market) => {
          const amount = rounded(market.step, (TransPrice * own.inDollars) / market.inDollars);
          return {
            Country: market.country,
            DisplayValue: priceLine(market, amount),
          };
        }),
      };
    },
  ),
  GetPaymentScheduleTemplates: signedIn(
    { ProjectId: id, ...empty },
    ({ ProjectId }, { world, session }) =>
      world.project(ProjectId, session)?.number === 4
        ? { PaymentScheTempDetailsList: TEMPLATES }
        : { Code: '2', Message: 'There are no schedules for this project.' },
  ),
  ViewPaymentSchedule: signedIn(
    {
      TemplateId: id,
      UnitId: id,
      PurchasePrice: number,
      DiscountAmount: number,
      SelectedPrice: number,
    },
    ({ TemplateId, UnitId, PurchasePrice, DiscountAmount, SelectedPrice }, { world, session }) => {
      const unit = world.unit(UnitId, session);
      const template = TEMPLATES.find((one) => one.Id === TemplateId);
      if (!unit || !template) return { Code: '2', Message: 'There is no such schedule.' };
      return {
        GeneratedUrl: schedulePath({
          title: template.Title,
          unit: `${unit.project.name}, ${unit.name}`,
          currency: unit.project.market.symbol,
          selectedPrice: SelectedPrice,
          discount: DiscountAmount,
          purchasePrice: PurchasePrice,
        }),
      };
    },
  ),
};
