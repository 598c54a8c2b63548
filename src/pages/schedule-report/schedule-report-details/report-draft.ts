import { computed, inject, signal } from '@angular/core';
import { sameId } from '#core/functions/ids';
import { sameData } from '#core/functions/same-data';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import {
  EMPTY_REPORT,
  formOf,
  isTeamScope,
  presetsOf,
  ReportScope,
  type ScheduledReportForm,
} from '#domain/reports/report-form';
import { ReportService } from '#domain/reports/report.service';
import { load } from '#shared/page/load';
import { slotKeys } from './report-choices';

/** What a select field offers, and what is chosen in it. */
export interface Choice {
  options: readonly FieldOption[];
  chosen: readonly FieldOption[];
}

function choice(options: readonly FieldOption[], ...ids: readonly (Id | undefined)[]): Choice {
  return { options, chosen: options.filter(({ Value }) => ids.some((id) => sameId(id, Value))) };
}

function named(list: readonly { Id: Id; Name: string }[] = []): FieldOption[] {
  return list.map(({ Id, Name }) => ({ Value: Id, Label: Name }));
}

/** The values of the report form with the choices of its fields. Create it in an injection context. */
export class ReportDraft {
  private readonly service = inject(ReportService);
  private readonly translation = inject(TranslationService);
  private readonly values = signal(EMPTY_REPORT);
  private untouched = EMPTY_REPORT;

  readonly form = this.values.asReadonly();
  readonly loaded = load(() => this.fetch(), {
    loader: true,
    onLoaded: ({ stored, ...lists }) => {
      if (stored) this.values.set(formOf(stored));
      else if (!this.reportId) this.change(presetsOf(lists));
      this.untouched = this.values();
    },
  });
  /** The form has the stored values, so that an update can't overwrite them with defaults. */
  readonly hasStoredReport = computed(() => !!this.loaded.value()?.stored);
  /** A stored report that wasn't found is a failure too. */
  readonly failed = computed(
    () =>
      this.loaded.failed() ||
      (!!this.reportId && this.loaded.hasValue() && !this.hasStoredReport()),
  );
  readonly IsTeamScope = computed(() =>
    isTeamScope(this.loaded.value()?.types ?? [], this.form().reportTypeId),
  );

  readonly type = computed(() =>
    choice(named(this.loaded.value()?.types), this.form().reportTypeId),
  );
  readonly scope = computed(() => {
    const own = { Value: ReportScope.OWN, Label: this.translation.translate('txt_Own') };
    const team = { Value: ReportScope.TEAM, Label: this.translation.translate('txt_Team') };
    return choice(this.IsTeamScope() ? [own, team] : [own], this.form().data);
  });
  /** A stored project that isn't on offer stays in the report. */
  readonly projects = computed(() => {
    const options = named(this.loaded.value()?.projects);
    const chosen = this.form().projectIds.map((Value) => ({ Value, Label: '' }));
    return { options, chosen };
  });
  readonly period = computed(() => {
    const periods = this.loaded.value()?.periods ?? [];
    const options = periods.map(({ Value, Text }) => ({ Value, Label: Text }));
    return choice(options, this.form().reportingPeriod);
  });
  /** None for a daily report. */
  readonly slot = computed(() => {
    const options = slotKeys[this.form().frequency]?.map((key, index) => ({
      Value: index + 1,
      Label: this.translation.translate(key),
    }));
    return options && choice(options, this.form().preferredSlot);
  });

  /** @param reportId None for a new report. */
  constructor(readonly reportId: Id | undefined) {}

  /** Whether the user has changed anything. */
  get isChanged(): boolean {
    return !sameData(this.values(), this.untouched);
  }

  change(changes: Partial<ScheduledReportForm>): void {
    this.values.update((form) => ({ ...form, ...changes }));
  }

  /** A type that has no team data resets the scope to the user's own. */
  onReportTypeChanged(reportTypeId: Id): void {
    this.change({ reportTypeId });
    if (!this.IsTeamScope()) this.change({ data: ReportScope.OWN });
  }

  chooseProjects(chosen: readonly FieldOption[]): void {
    this.change({ projectIds: chosen.map(({ Value }) => Value) });
  }

  private async fetch() {
    const { reportId, service } = this;
    const [types, periods, projects, report] = await Promise.all([
      service.getReportTypeList().then((reply) => reply.ListReportType),
      service.asyncReportingPeriodList(),
      service.getPropertyDates().then((reply) => reply.ListPropertyUpdate),
      reportId ? service.getScheduledReport(reportId) : undefined,
    ]);
    return { types: types ?? [], periods, projects: projects ?? [], stored: report?.Report };
  }
}
