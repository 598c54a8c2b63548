import { pageNavigator } from '#shared/page/page-navigator';
import { projectListLink } from './project-links';
import type { ProjectRecord } from './records/project-record';
import type { MenuSettings } from './records/project-settings';

/** A part of a project that the organisation can hide, by the name of its switch. */
export type ProjectSection = keyof MenuSettings;

/** Whether that section of a project is hidden from the user. */
export function isHidden(project: ProjectRecord | undefined, section: ProjectSection): boolean {
  return !!project?.SettingJsonObj?.[0]?.MenuSettings?.[section];
}

/**
 * Returns the check for a page that an address can open although its section is hidden: true when the page may show the
 * project, else the project list replaces the page. Call it in an injection context.
 */
export function sectionCheck(
  section: ProjectSection,
): (project: ProjectRecord | undefined) => project is ProjectRecord {
  const navigator = pageNavigator();
  return (project): project is ProjectRecord => {
    const hidden = isHidden(project, section);
    if (hidden) void navigator.open(projectListLink, undefined, { replace: true });
    return !!project && !hidden;
  };
}
