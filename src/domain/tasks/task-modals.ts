import { inject, Injectable, type Type } from '@angular/core';
import { Router } from '@angular/router';
import { type ModalData, type ModalInputs, Modals } from '../../core/utility/modals';

/** Opens the modals about tasks, each loaded when first used. No result means that the page went meanwhile. */
@Injectable({ providedIn: 'root' })
export class TaskModals {
  private readonly modals = inject(Modals);
  private readonly router = inject(Router);

  readonly task = this.lazy(
    async () => (await import('./task-edit/task-generate.component')).NvTaskGenerateComponent,
  );
  readonly note = this.lazy(
    async () => (await import('./note/note-generate.component')).NvNoteGenerateComponent,
  );
  readonly completion = this.lazy(
    async () =>
      (await import('./completion/post-task-remarks.component')).NvPostTaskRemarksComponent,
  );
  readonly detail = this.lazy(
    async () => (await import('./task-detail/task-detail.component')).NvTaskDetailComponent,
  );
  readonly remarks = this.lazy(
    async () => (await import('./remarks/all-remarks.component')).NvAllRemarksComponent,
  );
  readonly sources = this.lazy(
    async () => (await import('./leadsource.component')).NvLeadsourceComponent,
  );

  private lazy<C extends Type<unknown>>(importContent: () => Promise<C>) {
    return async (inputs: ModalInputs<C>): Promise<ModalData<C> | undefined> => {
      const page = this.router.url;
      const content = await importContent();
      return page === this.router.url ? (await this.modals.ask(content, inputs)).data : undefined;
    };
  }
}
