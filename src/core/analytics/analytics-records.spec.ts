import type { AnalyticsEvent } from '#core/models/analytics-event';
import { analyticsRecords, textHash } from './analytics-records';

describe('analytics', () => {
  const event: AnalyticsEvent = {
    screenName: 'PL',
    screenPath: '/project-list',
    appEventCategory: 'Project',
    appEventAction: 'View',
    appEventLabel: 'Project list',
    source: 'Menu',
  };
  const sender = { clientId: 'c1', userId: 1, orgName: 'demo', appVersion: '1' };

  it('reports the screen, then the action, each with its event', () => {
    const [screen, shown, action, done] = analyticsRecords(event, sender);
    expect(screen).toMatchObject({ clientId: 'c1', appName: 'demo', userType: 'Internal' });
    expect(shown).toEqual({ event: 'AppScreenView' });
    expect(action).toMatchObject({ ...screen, appEventAction: 'View', appEventValue: 0 });
    expect(done).toEqual({ event: 'UserActionEvent' });
  });

  it.each([
    [66, 'Thailand', 'Thailand', 'No'],
    [66, 'Malaysia', 'Thailand', 'Yes'],
    [63, 'Malaysia', '', 'No'],
    ['0', undefined, 'Singapore', 'No'],
  ])('region %s and a project in %s: %s, overseas %s', (region, Country, place, abroad) => {
    const propSelected = Country ? { Id: 5, Country } : null;
    const [screen] = analyticsRecords({ ...event, propSelected, orgRegionSetting: region }, sender);
    expect(screen).toMatchObject({
      orgLocation: place,
      dataObject: { isOverseas: abroad, propertyLocation: Country ?? '' },
    });
  });

  it.each([
    ['abc', 96354],
    ['polygenelubricants', 2147483648], // the lowest 32-bit number, without its sign
    ['', ''],
  ])('the hash of "%s" is %s', (text, hash) => {
    expect(textHash(text)).toBe(hash);
  });
});
