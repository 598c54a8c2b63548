import { signal } from '@angular/core';
import { SortValueType } from '#core/constants/list-codes';
import { byRule } from '#core/functions/comparators';
import { sameId } from '#core/functions/ids';
import type { ProjectFile } from '#domain/projects/records/project-record';
import type { EmailProject } from './email-payload';

/** The files of one e-mail, which its page and its picker share. */
export class EmailAttachments {
  private readonly attached = signal<readonly ProjectFile[]>([]);
  /** The project's files, once they are known. */
  private listed: readonly ProjectFile[] | undefined;

  /** In the order in which they are shown and sent. */
  readonly selectedAttachments = this.attached.asReadonly();

  constructor(
    readonly selectedProperty: EmailProject | undefined,
    files: readonly ProjectFile[] = [],
  ) {
    this.attached.set(files);
    this.listed = selectedProperty?.ListFiles;
  }

  /** The files that may be attached, by title. They are fetched only while none are known. */
  async allAttachments(
    fetch: (project: EmailProject) => Promise<readonly ProjectFile[]>,
  ): Promise<ProjectFile[]> {
    if (this.selectedProperty && !this.listed?.length)
      this.listed = await fetch(this.selectedProperty);
    return (this.listed ?? [])
      .filter(({ RestrictShare }) => !RestrictShare)
      .sort(byRule({ fieldName: 'Title', fieldType: SortValueType.STRING }));
  }

  /**
   * The attachments when these of the listed files are ticked: they, and whatever else is attached, such as a picture
   * or a generated document, unless it may not be shared.
   */
  withTicked(files: readonly ProjectFile[]): ProjectFile[] {
    const others = this.attached().filter(
      ({ Id, RestrictShare }) =>
        !RestrictShare && !this.listed?.some((listed) => sameId(listed.Id, Id)),
    );
    return [...others, ...files];
  }

  replace(files: readonly ProjectFile[]): void {
    this.attached.set(files);
  }

  removeAttachment(file: ProjectFile): void {
    this.attached.update((files) => files.filter((other) => other !== file));
  }
}
