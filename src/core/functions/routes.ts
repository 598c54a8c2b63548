import { HomeScreen, RoutePaths } from '#core/constants/route-paths';
import type { Id } from '#core/models/id';
import type { UserRecord } from '#core/models/user-record';
import { sameId } from './ids';

/** A placeholder of a route and its value. */
export interface RouteParameter {
  value: string;
  text: Id;
}

/** A route with its placeholders filled: "project/:id/ballots" gives "project/12/ballots". */
export function fillRoute(path: string, parameters: readonly RouteParameter[]): string {
  return parameters.reduce(
    (filled, { value, text }) => filled.replace(`:${value}`, () => String(text)),
    path,
  );
}

/** Whether a route leads to an address, both without their first slash: "project/:id" leads to "project/12". */
export function isAddressOf(route: string, address: string): boolean {
  const [names, parts] = [route.split('/'), address.split('/')];
  const fits = (name: string, index: number) =>
    name.startsWith(':') ? !!parts[index] : name === parts[index];
  return names.length === parts.length && names.every(fits);
}

/** The route of the organisation's first screen. */
export function homeRoute(screen: Id | null | undefined): RoutePaths {
  if (sameId(screen, HomeScreen.Notification)) return RoutePaths.NOTFICIATIONS_LIST;
  if (sameId(screen, HomeScreen.Dashboard)) return RoutePaths.DASHBOARD;
  if (sameId(screen, HomeScreen.LeadListing)) return RoutePaths.LEAD_LIST;
  return RoutePaths.PROJECT_LIST;
}

/**
 * The start of every link to a stored document; more query values may follow.
 * It carries the sign-in token: never log, share or store it.
 */
export function documentLinkBase(viewer: string, user: UserRecord | null | undefined): string {
  const values = [
    ['org', user?.OrgName],
    ['username', user?.UserName],
    ['password', user?.Password],
  ];
  return `${viewer}?${values.map(([key, value]) => `${key}=${encodeURIComponent(value ?? '')}`).join('&')}`;
}
