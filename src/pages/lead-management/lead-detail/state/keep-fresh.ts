import { effect, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { of, take } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { sameId } from '#core/functions/ids';
import { AppLife } from '#core/platform/app-life';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import { reloadOnChange, whileShown } from '#shared/page/while-shown';
import { LeadInterests } from './lead-interests';
import { LeadProject } from './lead-project';
import { LeadTasks } from './lead-tasks';
import { LeadView } from './lead-view';
import { OpenLead } from './open-lead';

/** Says what each change reloads on the lead's page. Call it in the page's injection context. */
export function keepFresh(): void {
  const open = inject(OpenLead);
  const view = inject(LeadView);
  const project = inject(LeadProject);
  const tasks = inject(LeadTasks);
  const interests = inject(LeadInterests);
  const events = inject(CommunicationService);

  open.loaded.pipe(takeUntilDestroyed()).subscribe(() => {
    view.reloadTab();
    void project.check();
  });
  reloadOnChange(inject(AppLife).resumed, () => open.lead() && tasks.reload());
  reloadOnChange(events.onInterestChanged(), () => {
    open.reload();
    interests.reload();
  });
  followTaskChanges(open, view);
  followOtherPages(open, events);
}

/** Only while the page is on screen: the task events don't say whose task it was. */
function followTaskChanges(open: OpenLead, view: LeadView): void {
  const helper = inject(TaskHelperService);
  whileShown(() => {
    const listening = helper.onTaskCreated().subscribe(() => {
      open.markChanged();
      view.reloadTab();
    });
    listening.add(
      helper.onTaskUpdated().subscribe(() => {
        open.markChanged();
        open.reload();
      }),
    );
    const held = open.lead();
    const arrival = held ? of(held) : open.loaded.pipe(take(1));
    listening.add(arrival.subscribe((lead) => void helper.opentaskDetailFromEmail(lead)));
    return () => listening.unsubscribe();
  });
}

/** Reloads the lead after a saved form or a sent e-mail, also when its reply comes after the user has gone back. */
function followOtherPages(open: OpenLead, events: CommunicationService): void {
  const takesChange = () => {
    if (!sameId(events.leadDetailUpdated, open.id)) return false;
    events.leadDetailUpdated = null;
    return true;
  };
  takesChange(); // what changed before the page was opened comes with its first load
  effect(() => {
    if (!open.isCovered() && takesChange()) untracked(() => open.reload());
  });
}
