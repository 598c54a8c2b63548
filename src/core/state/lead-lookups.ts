import { StageTerminalStatus } from '#core/constants/lead-codes';
import { isFilled } from '#core/functions/custom-form/field-values';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { LeadStage, LeadStatus } from '#core/models/locale-settings';
import { FeatureSwitches } from './feature-switches';

/** Finds what the organisation's settings say of a lead: its stage, status and tasks. */
export class LeadLookups extends FeatureSwitches {
  getLeadStatus(id: Id | undefined): LeadStatus | false {
    return this.CrmStatusSettings.find((status) => sameId(status.Id, id)) ?? false;
  }
  /** The number of leads in each status, by its name. */
  getStatusCountInLeads(leads: readonly { StatusId?: Id }[] = []): Record<string, number> {
    const counts: Record<string, number> = {};
    for (const lead of leads) {
      const status = this.getLeadStatus(lead.StatusId);
      if (status) counts[status.Name] = (counts[status.Name] ?? 0) + 1;
    }
    return counts;
  }
  getOrderedStageSetting(): readonly LeadStage[] {
    return this.CrmStageSettings;
  }
  /** The position of the lead's stage; 0 when it has none of these. */
  getStageIndex(stages: readonly LeadStage[], lead: { StageId?: Id }): number {
    return Math.max(
      stages.findIndex((stage) => sameId(stage.Id, lead.StageId)),
      0,
    );
  }
  findLeadByStageId<T extends { Key?: Id }>(list: readonly T[], key: Id): Partial<T> {
    return list.find((entry) => sameId(entry.Key, key)) ?? {};
  }
  findStageById<T extends { StageId?: Id }>(list: readonly T[], id: Id): Partial<T> {
    return list.find((entry) => sameId(entry.StageId, id)) ?? {};
  }
  getStage(id: Id | undefined): LeadStage | undefined {
    return this.CrmStageSettings.find((stage) => sameId(stage.Id, id));
  }
  /** Ids of the stages that end the pipeline in this way, or don't end it. */
  getStages(terminal: StageTerminalStatus = StageTerminalStatus.NONTERMINAL): Id[] {
    return this.CrmStageSettings.filter((stage) => stage.TerminalStatus === terminal).map(
      (stage) => stage.Id,
    );
  }
  /** The stage in which a lead starts. */
  getNewStage(): LeadStage | undefined {
    return this.CrmStageSettings[0];
  }
  getTaskName(id: Id): string {
    return this.TaskTypeList.find((type) => sameId(type.Id, id))?.Description ?? '';
  }
  /** A value of the lead form with the field's label; nothing when the form has no such field or the value is empty. */
  getLeadConfigSelectionFieldValue(
    fieldName: string,
    value: unknown,
  ): { label: string; value: unknown } | undefined {
    const fields = this.LeadConfigJson.BuyerFieldSettings;
    const field = fields?.find((entry) => entry.FieldName === fieldName);
    return field && isFilled(value) ? { label: field.Label, value } : undefined;
  }
  /** Replaces the 'n' of a text with the number of days after which a lead is idle. */
  getAgeingLeadLimitMessage(text: string): string {
    const days = this.AgeingLeadLimit;
    return days ? text.replace("'n'", String(days)).replace('‘n’', String(days)) : text;
  }
}
