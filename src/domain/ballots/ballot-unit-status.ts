/** The status of a unit on a ballot whose buyers have stepped back from it. */
export const NOT_BUYING = 3;

/** An icon class with its colour. */
export interface StatusIcon {
  icon: string;
  color: string;
}

const icons: Partial<Record<number, StatusIcon>> = {
  1: { icon: 'owicon-checked', color: '#07a35d' },
  2: { icon: 'owicon-minus-circled', color: '#7474c1' },
  [NOT_BUYING]: { icon: 'owicon-cancel-circled', color: '#ff661f' },
};

/** How the status of a unit on a ballot is drawn; nothing while it has none. */
export function getBallotUnitStatusIcon(status?: number | null): StatusIcon | undefined {
  return icons[status ?? 0];
}
