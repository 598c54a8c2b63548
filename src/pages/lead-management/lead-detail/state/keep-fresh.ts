import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { of, take } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { AppLife } from '#core/platform/app-life';
import { OpenOverlays } from '#core/platform/open-overlays';
import { followLeads } from '#domain/leads/follow-leads';
import { TaskHelperService } from '#domain/tasks/task-helper.service';
import { onNewDay } from '#shared/page/new-day';
import { reloadOnChange, whileShown } from '#shared/page/while-shown';
import { LeadInterests } from './lead-interests';
import { LeadProject } from './lead-project';
import { LeadTasks } from './lead-tasks';
import { LeadView } from './lead-view';
import { OpenLead } from './open-lead';

/** Defines what each change reloads on the lead's page. Call it in the page's injection context. */
export function keepFresh(): void {
  const open = inject(OpenLead);
  const view = inject(LeadView);
  const project = inject(LeadProject);
  const tasks = inject(LeadTasks);
  const interests = inject(LeadInterests);
  const events = inject(CommunicationService);
  const overlays = inject(OpenOverlays);
  const router = inject(Router);

  open.loaded.pipe(takeUntilDestroyed()).subscribe(() => {
    view.reloadTab();
    void project.check();
  });
  const reloadTasks = () => open.lead() && tasks.reload();
  reloadOnChange(inject(AppLife).resumed, reloadTasks);
  onNewDay(reloadTasks);
  reloadOnChange(events.onInterestChanged(), () => {
    open.reload();
    interests.reload();
  });
  followLeads(async () => {
    const page = router.url;
    // A form above the page stays open when its reply was lost. The loader would hold it up.
    await overlays.all().at(0)?.onDidDismiss();
    // The form also closes when another page opens. This one then reloads on return.
    if (page !== router.url) return false;
    open.reload();
    return true;
  }, open.id);
  returnFromEmail(open);
}

/** Returns to the task that the user left for an e-mail. */
function returnFromEmail(open: OpenLead): void {
  const helper = inject(TaskHelperService);
  whileShown(() => {
    const loaded = open.lead();
    const arrival = loaded ? of(loaded) : open.loaded.pipe(take(1));
    const waiting = arrival.subscribe((lead) => void helper.opentaskDetailFromEmail(lead));
    return () => waiting.unsubscribe();
  });
}
