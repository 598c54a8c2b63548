import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { AssetPaths } from '#core/constants/layout';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { ProjectFile } from '#domain/projects/records/project-record';
import { onLongPress } from '#shared/util/long-press';

/** What the user did with a file; `ev` is the tap that its menu opens at. */
export type FileAction =
  | { type: 'viewFile' | 'selectFile' | 'selectMultiple'; file: ProjectFile }
  | { type: 'shareFile'; file: ProjectFile; ev: Event };

/** A file of the list: a large card when it is featured, else a row. */
@Component({
  selector: 'app-nv-main-file',
  imports: [TranslatePipe],
  templateUrl: './main-file.component.html',
  styleUrl: './main-file.component.scss',
  host: { class: 'nv-card', '[class.featured]': 'file().IsFeature' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvMainFileComponent {
  readonly file = input.required<ProjectFile>();
  /** The list is in select mode: a tap anywhere marks the file. */
  readonly selectMultiple = input(false);
  readonly checked = input(false);
  readonly updateAction = output<FileAction>();

  protected readonly thumbnail = `${AssetPaths.images}fileicon.svg`;

  constructor() {
    onLongPress(
      () => !this.selectMultiple(),
      () => this.updateAction.emit({ type: 'selectMultiple', file: this.file() }),
    );
  }

  protected tap(): void {
    const type = this.selectMultiple() ? 'selectFile' : 'viewFile';
    this.updateAction.emit({ type, file: this.file() });
  }

  protected share(ev: Event): void {
    this.updateAction.emit({ type: 'shareFile', file: this.file(), ev });
  }
}
