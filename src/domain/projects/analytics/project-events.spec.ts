import { describe, expect, it } from 'vitest';
import {
  MyProjectAnalyticsEvent,
  ProjectAnalyticsEvent,
} from '#core/constants/analytics/analytics-events';
import { eventNames } from './project-events';

describe('eventNames', () => {
  // Blanks and odd spellings are what the reports know.
  it.each([
    ['projectlist', false, 'PROJECT_LIST|Norvale Projects|Project_List|List Project'],
    [
      'PROJECT_SCROLLTOP',
      false,
      'PROJECT_GO_TO_TOP|Norvale Projects| Project_Go_To_Top|Go To Top Project',
    ],
    ['PROJECT_SORT', true, 'PROJECT_SORT|Norvale Projects|Project_Sort|Sort Poject'],
    ['MY_PROJECT_VIEW', false, 'MY_PROJECT_VIEW|My Projects|Project_View|View Project'],
    ['MY_PROJECT_VIEW', true, 'PROSPECT_PROJECT_VIEW|Prospect Projects|Projects_View|View Project'],
    ['MY_PROJECT_SORT', false, 'MY_PROJECT_SORT|My Projects|Project_Sort|Sort Project'],
    [
      'MY_PROJECT_SCROLLTOP',
      true,
      'PROSPECT_PROJECT_GO_TO_TOP|Prospect Projects| Project_Go_To_Top|Go To Top Project',
    ],
    [
      'MY_PROJECT_GALLERY_BULK_SHARE',
      false,
      'MY_PROJECT_PROJECTGALLERY|My Projects|Project_Gallery_Bulk_Share|Share Mulitple Gallery Files',
    ],
    [
      'MY_PROJECT_FILES_BULK_SHARE',
      true,
      'PROSPECT_PROJECT_FILES|Prospect Projects|Project_Files_Bulk_Share|Share Mulitple Files',
    ],
    ['ALERT_VIEW', false, 'NOTIFICATIONS_ALERT_VIEW|Notifications|Alerts_View|View Alerts'],
  ])('knows %s (prospect: %s)', (key, isProspect, names) => {
    expect(Object.values(eventNames(key, isProspect) ?? {}).join('|')).toBe(names);
  });

  it('has all four names for every event of the tables', () => {
    const keys = Object.values({ ...ProjectAnalyticsEvent, ...MyProjectAnalyticsEvent });
    const nameless = keys.filter((key) =>
      [true, false].some((isProspect) => {
        const names = Object.values(eventNames(key, isProspect) ?? {});
        return names.filter(Boolean).length !== 4;
      }),
    );
    expect(nameless).toEqual([]);
  });

  it.each(['NOTIFICATIONS', 'PROJECT_LIST', ''])('reports nothing for "%s"', (key) => {
    expect(eventNames(key, false)).toBeUndefined();
  });
});
