import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { LeadDetailTab } from '#core/constants/lead-codes';
import type { Id } from '#core/models/id';
import { leadDetailLink } from '#core/navigation/links';
import { PageLink } from '#core/navigation/page-link';
import { TranslationService } from '#core/translation/translation.service';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { CallLogs } from './call-logs';
import { LeadInterests } from './lead-interests';
import { LeadProject } from './lead-project';
import { LeadTasks } from './lead-tasks';
import { OpenLead } from './open-lead';
import { Productivity } from './productivity';
import { Timeline } from './timeline';

/** The state that is kept when the user switches to another record of the same person. */
interface KeptView {
  tab: LeadDetailTab;
  showsAllDetails: boolean;
}

const otherRecordLink = new PageLink<KeptView, 'id'>(leadDetailLink.path, { transient: true });

/** Which part of the lead is on show: the tab, and whether its details are unfolded. */
@Injectable()
export class LeadView {
  private readonly open = inject(OpenLead);
  private readonly project = inject(LeadProject);
  private readonly callLogs = inject(CallLogs);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly contents: Partial<Record<LeadDetailTab, { reload(): void }>> = {
    [LeadDetailTab.Tasks]: inject(LeadTasks),
    [LeadDetailTab.Lifecycle]: inject(Timeline),
    [LeadDetailTab.Units]: inject(LeadInterests),
    [LeadDetailTab.Productivity]: inject(Productivity),
  };
  private readonly kept = pageState(otherRecordLink, () => this.open.reload());
  private readonly current = signal<LeadDetailTab>(this.kept()?.tab ?? LeadDetailTab.Tasks);
  private readonly unfolded = signal(this.kept()?.showsAllDetails ?? false);
  /** Once shown, the Units tab stays. */
  private readonly hasUnitsTab = linkedSignal<boolean, boolean>({
    source: this.project.showsInterests,
    computation: (showsInterests, previous) => showsInterests || !!previous?.value,
  });

  readonly tab = this.current.asReadonly();
  readonly showsAllDetails = this.unfolded.asReadonly();
  /** The user came from another record of the same person. */
  readonly isSwitched = !!this.kept();

  /** The tabs with their translated names. After a switch of record, Units may be chosen before the project is known. */
  readonly tabs = computed(() => {
    const tab = (key: LeadDetailTab, name: string, suffix = '') => ({
      key,
      value: this.translation.translate(name) + suffix,
      selected: key === this.current(),
    });
    const count = this.open.lead()?.UnitInterestCount;
    const units = tab(LeadDetailTab.Units, 'menu_Lead_Units', count ? `(${count})` : ' (0)');
    return [
      tab(LeadDetailTab.Tasks, 'lbl_Tasks'),
      tab(LeadDetailTab.Details, 'lbl_Details'),
      tab(LeadDetailTab.Lifecycle, 'lbl_Lifecycle'),
      ...(this.hasUnitsTab() || units.selected ? [units] : []),
      tab(LeadDetailTab.Productivity, 'lbl_Productivity'),
    ];
  });

  /** Shows a tab and loads it from its first page. */
  selectTab(tab: LeadDetailTab): void {
    this.current.set(tab);
    this.callLogs.reset();
    this.reloadTab();
  }

  reloadTab(): void {
    this.contents[this.current()]?.reload();
  }

  toggleDetails(): void {
    this.unfolded.update((unfolded) => !unfolded);
  }

  /** Replaces this page with that of another record. This page's data and late replies are dropped with it. */
  switchTo(id: Id): void {
    const view = { tab: this.current(), showsAllDetails: this.unfolded() };
    void this.navigator.open(otherRecordLink.at({ id }), view, { replace: true, animated: false });
  }
}
