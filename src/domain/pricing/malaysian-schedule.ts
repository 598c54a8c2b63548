import type { Translate } from '#core/models/translate';
import { percentOf, type ScheduleStage } from './schedule';

/** The five stages of a purchase in Malaysia. All are shares of the list price; the discount comes off the first. */
export function malaysianSchedule(
  listPrice: number,
  discount: number,
  translate: Translate,
): ScheduleStage[] {
  const shares = (...percentages: number[]) => percentages.map((one) => percentOf(listPrice, one));
  const onSigning = percentOf(listPrice, 10);
  const stages = [
    [onSigning, discount, onSigning - discount],
    shares(10, 15, 10, 10, 10, 5, 5, 5),
    shares(12.5),
    shares(2.5),
    shares(2.5, 2.5),
  ];
  return stages.map((amounts, index) => {
    const key = `lbl_PSMY_PAYMENT${index + 1}`;
    const letterOf = (row: number) => (amounts.length > 1 ? 'ABCDEFGH'.charAt(row) : '');
    return {
      title: translate(key),
      rows: amounts.map((amount, row) => ({
        description: translate(`${key}${letterOf(row)}_DESC`),
        amount,
      })),
    };
  });
}
