import type { Translate } from '#core/models/translate';
import type { ViewerFile } from '#core/models/viewer-file';

/** What a file is called; a virtual tour has a name and no title. */
export function captionOf({ Title, Name }: ViewerFile): string {
  return Title || Name || '';
}

/** The message that carries the links to some files of a project, one on each line. */
export function shareText(
  files: readonly ViewerFile[],
  projectName: string | undefined,
  translate: Translate,
): string {
  const opening = `${translate('mesg_ShareBody1')} ${projectName ?? ''} ${translate('mesg_ShareBody2')}`;
  return [opening, ...files.map((file) => `${captionOf(file)} ${file.Url}`)].join(' \n ');
}
