import { inject, Injectable, type Type } from '@angular/core';
import { Router } from '@angular/router';
import { LoadingService } from '#core/feedback/loading.service';
import { type ModalData, type ModalInputs, Modals } from '#core/modals/modals';

const contents = {
  task: async () => (await import('./task-edit/task-generate.component')).NvTaskGenerateComponent,
  note: async () => (await import('./note/note-generate.component')).NvNoteGenerateComponent,
  completion: async () =>
    (await import('./completion/post-task-remarks.component')).NvPostTaskRemarksComponent,
  detail: async () => (await import('./task-detail/task-detail.component')).NvTaskDetailComponent,
  remarks: async () => (await import('./remarks/all-remarks.component')).NvAllRemarksComponent,
  sources: async () => (await import('./leadsource.component')).NvLeadsourceComponent,
};

/**
 * Opens the modals about tasks, each loaded when first used. No result means that the page was closed in the meantime.
 */
@Injectable({ providedIn: 'root' })
export class TaskModals {
  private readonly modals = inject(Modals);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(Router);

  readonly task = this.lazy(contents.task);
  readonly note = this.lazy(contents.note);
  readonly completion = this.lazy(contents.completion);
  readonly detail = this.lazy(contents.detail);
  readonly remarks = this.lazy(contents.remarks);
  readonly sources = this.lazy(contents.sources);

  /** Fetches their code ahead of the first tap. A failure shows when one is opened. */
  async prefetch(): Promise<void> {
    await Promise.allSettled(Object.values(contents).map((importContent) => importContent()));
  }

  private lazy<C extends Type<unknown>>(importContent: () => Promise<C>) {
    return async (inputs: ModalInputs<C>): Promise<ModalData<C> | undefined> => {
      const page = this.router.url;
      const content = await this.loading.whileReading(importContent());
      return page === this.router.url ? (await this.modals.ask(content, inputs)).data : undefined;
    };
  }
}
