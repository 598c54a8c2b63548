import { LeadAction } from '#core/constants/lead-codes';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import type { CustomMessageItem, ServiceResponse } from '#core/models/service-response';
import type { Lead } from '../lead';
import type { LeadService } from '../lead.service';

/** A change to one lead or to several that the service may want confirmed. */
export type LeadChange = 'move' | 'status' | 'reassign' | 'delete';

/** How the requests of these changes differ. */
interface ChangeRules {
  /** Its actions: on one lead, and on a selection. */
  kinds: readonly [one: LeadAction, several: LeadAction];
  /** The code of an `Error` that carries messages for the user. */
  asks: string;
  /** Keys of the texts for one lead and for several, when it is done. */
  done: readonly [one: string, several: string];
  /** The message for a refusal that has none. */
  failed?: string;
  /** Sends the leads as they are passed in: unchanged for the check, changed when confirmed. */
  post(
    service: LeadService,
    leads: readonly Lead[],
    step: { Confirm: boolean; Notes?: string },
  ): Promise<ServiceResponse>;
}

/** The rules of each change. */
export const leadChanges: Record<LeadChange, ChangeRules> = {
  move: {
    kinds: [LeadAction.MOVE_LEAD, LeadAction.MOVE_MULTIPLE],
    asks: '105',
    done: ['txt_LeadMoved', 'txt_LeadsMoved'],
    failed: 'Error While Updating Stage',
    post: (service, leads, step) =>
      service.updateStage({
        lstStageUpdateRequest: leads.map(({ Id, StageId, Notes }) => ({
          BuyerId: Id,
          StageId,
          Remarks: Notes,
        })),
        ...step,
      }),
  },
  status: {
    kinds: [LeadAction.UPDATE_STATUS_LEAD, LeadAction.UPDATE_STATUS_MULTIPLE],
    asks: '105',
    done: ['txt_StatusUpdated', 'txt_StatusUpdated'],
    failed: 'Error While Updating Status',
    post: (service, leads, { Confirm }) =>
      service.updateStatus({ Leads: leads.map(({ Id, StatusId }) => ({ Id, StatusId })), Confirm }),
  },
  reassign: {
    kinds: [LeadAction.REASSIGN_LEAD, LeadAction.REASSIGN_MULTIPLE],
    asks: '104',
    done: ['txt_LeadReassigned', 'txt_LeadsReassigned'],
    failed: 'Error While Updating Agent',
    post: (service, Leads, { Confirm }) => service.updateAgent({ Leads, Confirm }),
  },
  delete: {
    kinds: [LeadAction.DELETE_LEAD, LeadAction.DELETE_MULTIPLE],
    asks: ResponseCode.DeleteLeadConfirmation,
    done: ['txt_LeadDeleted', 'txt_LeadsDeleted'],
    post: (service, Leads, { Confirm }) =>
      service.deleteLead(Confirm ? { Leads, Confirm } : { Leads }),
  },
};

/** The change that an action makes; none for the others, such as a copy. */
export function changeOf(kind: LeadAction): LeadChange | undefined {
  return (Object.keys(leadChanges) as LeadChange[]).find((change) =>
    leadChanges[change].kinds.includes(kind),
  );
}

/** The first of a refusal's messages that has any words. */
export function wordedMessage({ Error }: ServiceResponse): CustomMessageItem | undefined {
  return Error?.CustomMessages?.find(
    ({ Title, Body, Collection }) => Title || Body || Collection?.length,
  );
}

/** The message to show when any of a reply's messages blocks the change of a single lead. */
export function blockingMessage(reply: ServiceResponse): CustomMessageItem | undefined {
  if (!reply.Error?.CustomMessages?.some(({ Type }) => Type)) return undefined;
  return wordedMessage(reply) ?? { Body: reply.Error.Message || GenericErrorMessage };
}
