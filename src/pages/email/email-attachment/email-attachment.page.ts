import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { FileService } from '#core/files/file.service';
import { sameId } from '#core/functions/ids';
import { answered } from '#core/functions/reply-codes';
import { PageNavigator } from '#core/navigation/page-navigator';
import { emailAttachmentLink } from '#domain/email/email-links';
import type { EmailProject } from '#domain/email/email-payload';
import { projectListLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectFile } from '#domain/projects/records/project-record';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** Lets the user tick the project's files that go with an e-mail. Only applying changes the e-mail. */
@Component({
  selector: 'app-email-attachment',
  imports: [PAGE_FRAME, IonCheckbox, LoadFailureComponent, NvZeroStateComponent],
  templateUrl: './email-attachment.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './email-attachment.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmailAttachmentPage {
  private readonly fileService = inject(FileService);
  private readonly projects = inject(ProjectService);
  private readonly navigator = pageNavigator();
  private readonly attachments = pageState(emailAttachmentLink)()?.attachments;
  /** The attachments after the user's taps; undefined before the first one. */
  private readonly changed = signal<readonly ProjectFile[] | undefined>(undefined);

  protected readonly files = load(
    async () => this.attachments?.allAttachments((project) => this.getFiles(project)),
    { loader: true },
  );
  private readonly chosen = computed(
    () => this.changed() ?? this.attachments?.selectedAttachments() ?? [],
  );
  private readonly ticked = computed(() =>
    (this.files.value() ?? []).filter((file) =>
      this.chosen().some(({ Id }) => sameId(Id, file.Id)),
    ),
  );
  protected readonly selectedCount = computed(() => this.chosen().length);
  /** The ticked files first. */
  protected readonly rows = computed(() =>
    (this.files.value() ?? [])
      .map((file) => ({ file, selected: this.ticked().includes(file) }))
      .sort((a, b) => Number(b.selected) - Number(a.selected)),
  );

  constructor() {
    addBreadcrumb();
    opensSeparately(emailAttachmentLink);
    if (this.attachments) void this.files.run();
    else void inject(PageNavigator).open(projectListLink, undefined, { replace: true });
  }

  protected attachmentClicked(file: ProjectFile, isTicked: boolean): void {
    const others = this.ticked().filter((other) => other !== file);
    this.changed.set(this.attachments?.withTicked(isTicked ? [...others, file] : others));
  }

  protected attachmentsSaved(): void {
    this.attachments?.replace(this.attachments.withTicked(this.ticked()));
    this.navigator.back();
  }

  protected undoSelection(): void {
    this.navigator.back();
  }

  private async getFiles({ Id, isMarketplace }: EmailProject): Promise<ProjectFile[]> {
    const reply = await this.fileService.getFiles({ PropertyId: Id, IsMarketplace: isMarketplace });
    const ListFiles = answered(reply, 'ListFiles').ListFiles ?? [];
    this.projects.changeSelectedProject(Id, { ListFiles });
    return ListFiles;
  }
}
