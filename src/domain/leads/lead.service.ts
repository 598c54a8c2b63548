import { inject, Injectable } from '@angular/core';
import { LeadEndpointNames } from '#core/constants/endpoints/lead-endpoints';
import { HttpService } from '#core/http/http.service';
import type { SortOption } from '#core/models/filter';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import type { NoteForm, TaskCompletion, TaskDetailRequest, TaskForm } from '#core/models/task-form';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { DashboardService } from '#domain/dashboard/dashboard.service';
import { type Contact, ContactLog, contactScreenPath } from './contact-log';
import { ContactSaver } from './contact-saver';
import { LeadAnalytics } from './lead-analytics';
import { LeadQueue, type OfferedLeadsReply } from './lead-queue';
import type * as Leads from './lead-requests';
import type * as Tasks from './task-requests';

/** The requests about leads and their tasks. Replies are returned unchanged; the screens check their codes. */
@Injectable({ providedIn: 'root' })
export class LeadService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly dashboard = inject(DashboardService);
  private readonly queue = inject(LeadQueue);
  private readonly analytics = inject(LeadAnalytics);
  private readonly contactLog = inject(ContactLog);
  private readonly contactSaver = inject(ContactSaver);

  /** @deprecated Use `contactScreenPath`. */
  readonly getGAUrl = contactScreenPath;

  /** @deprecated Use `Rights.hasLeadMenu`. */
  get checkAllAccess(): boolean {
    return this.rights.hasLeadMenu();
  }

  /** @deprecated Use `Rights.mayEditLeads`. */
  get checkEditAccess(): boolean {
    return this.rights.mayEditLeads();
  }

  /** A page of the new, the ongoing and the completed leads. */
  getLead(body: Leads.LeadListRequest): Promise<Leads.LeadListReply> {
    return this.http.postRequestPromise(LeadEndpointNames.LeadList, body);
  }

  /** A page of the leads of each stage. */
  getLeadPipeLine(body: Leads.LeadListRequest): Promise<Leads.LeadListReply> {
    return this.http.postRequestPromise(LeadEndpointNames.leadpipeline, body);
  }

  /** A page of the leads that match a text, as one group. */
  searchLead(body: Leads.LeadSearchRequest): Promise<Leads.LeadListReply> {
    return this.http.postRequestPromise(LeadEndpointNames.SearchLeads, body);
  }

  /** One lead with all its fields. */
  getLeadDetail(body: Leads.BuyerRequest): Promise<Leads.LeadDetailReply> {
    return this.http.postRequestPromise(LeadEndpointNames.LeadDetail, body);
  }

  /** Code "100" asks whether a lead with a known number is meant. */
  createLead(body: Leads.LeadSaveRequest): Promise<Leads.LeadSaveReply> {
    return this.http.postRequestPromise(LeadEndpointNames.AddLeads, body);
  }

  /** Saves an edited lead; code "100" as in `createLead`. */
  updateLead(body: Leads.LeadSaveRequest): Promise<Leads.LeadSaveReply> {
    return this.http.postRequestPromise(LeadEndpointNames.UpdateLeads, body);
  }

  /** Moves leads; an `Error` "105" says why not. */
  updateStage(body: Leads.StageRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.UpdateStage, body);
  }

  /** Sets the status of leads; an `Error` "105" says why not. */
  updateStatus(body: Leads.StatusRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.UpdateStatus, body);
  }

  /** Reassigns leads; an `Error` "104" says why not. */
  updateAgent(body: Leads.LeadsRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.ReassignBuyer, body);
  }

  /** Deletes only with `Confirm`; without, an `Error` "101" asks and a "1" refuses. */
  deleteLead(body: Leads.LeadsRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.DeleteLeads, body);
  }

  addTag(body: Leads.TagRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.AddTag, body);
  }

  removeTag(body: Leads.TagRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.RemoveTag, body);
  }

  /** The agents to whom leads can be given. */
  reassignAgentList(): Promise<Leads.ReassignAgentsReply> {
    return this.http.postRequestPromise(LeadEndpointNames.ReassignAgentList);
  }

  /** Counts the calls, messages and tasks of a lead. */
  getProductivityInfo(body: Leads.ProductivityRequest): Promise<Leads.ProductivityReply> {
    return this.http.postRequestPromise(LeadEndpointNames.GetProductivityInfo, body);
  }

  /** All the ways in which a lead came in. */
  getSourceCampaigns(
    BuyerId: Id,
    ProjectId: Id | null | undefined,
  ): Promise<Leads.SourceCampaignsReply> {
    return this.http.postRequestPromise(LeadEndpointNames.GetLeadSourceCamapingList, {
      BuyerId,
      ProjectId,
    });
  }

  /** The ready-made messages, filled in for a lead. */
  getWhatsappTemplates(BuyerId: Id): Promise<Leads.WhatsappTemplatesReply> {
    return this.http.postRequestPromise(LeadEndpointNames.GetWhatsappTemplates, { BuyerId });
  }

  /** A page of a lead's tasks, life cycle or remarks. */
  getTaskList(body: Tasks.TaskListRequest): Promise<Tasks.TaskListReply> {
    return this.http.postRequestPromise(LeadEndpointNames.TaskListForLead, body);
  }

  /** A task and its activities, in one list. */
  taskDetail(body: TaskDetailRequest): Promise<Tasks.TasksReply> {
    return this.http.postRequestPromise(LeadEndpointNames.TaskDetails, body);
  }

  /** An `Error` "103" warns of too many tasks; `Duplicate` saves all the same. */
  addtask(body: TaskForm | NoteForm): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.AddTask, body);
  }

  /** Saves an edited task; "103" as in `addtask`. */
  updatetask(body: TaskForm | NoteForm): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.UpdateTask, body);
  }

  deletetask(body: Leads.BuyerRequest & { Id: Id }): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.DeleteTask, body);
  }

  /** Completes a task, which may move its lead. */
  markTaskComplete(body: TaskCompletion): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.MarkTaskComplete, body);
  }

  /** Reopens a task. */
  markTaskPending(body: TaskCompletion): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.MarkTaskAsPending, body);
  }

  addBookmark(body: Tasks.BookmarkRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.AddBookmark, body);
  }

  removeBookmark(body: Tasks.BookmarkRequest): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.RemoveBookmark, body);
  }

  /** What the service suggests to do next with a lead. */
  suggestedTask(body: Leads.BuyerRequest): Promise<Tasks.TasksReply> {
    return this.http.postRequestPromise(LeadEndpointNames.GetSuggestedTask, body);
  }

  /** Code "0" comes with a warning about the tasks that the day has already. */
  existingTasks(body: Pick<TaskForm, 'Type' | 'Date'>): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.ExistingTasks, body);
  }

  /** Links a logged call (`Id`) to a task (`ActivityId`). */
  linkBuyerActivity(Id: Id, ActivityId: Id): Promise<ServiceResponse> {
    return this.http.postRequestPromise(LeadEndpointNames.LinkBuyerActivity, { Id, ActivityId });
  }

  /** @deprecated Use `LeadQueue`. */
  getOfferedLeads(): Promise<OfferedLeadsReply> {
    return this.queue.getOfferedLeads();
  }

  /** @deprecated Use `LeadQueue`. */
  actOnLeadOffer(...answer: Parameters<LeadQueue['actOnLeadOffer']>): Promise<ServiceResponse> {
    return this.queue.actOnLeadOffer(...answer);
  }

  /** Records a call or a message in the background. Resolves when the request has ended, and never fails. */
  addtaskAsync(...contact: Contact): Promise<void> {
    return this.contactLog.record(...contact);
  }

  /** Creates a task from a logged call that isn't linked to one. */
  addDefaultTask(...task: Parameters<ContactLog['addTask']>): Promise<ServiceResponse> {
    return this.contactLog.addTask(...task);
  }

  /** Has the server place a call. Resolves when the request has ended, and never fails. */
  addTaskAwait(...contact: Contact): Promise<true> {
    return this.contactLog.placeCall(...contact);
  }

  /** Saves a lead in the device's address book, and tells how that went. */
  addContact(name: string | undefined, phone: string | undefined): Promise<void> {
    return this.contactSaver.save(name, phone);
  }

  /** The sort orders of a list, by its name. */
  getSortOrder(key: string): Promise<SortOption[] | undefined> {
    return this.dashboard.getSortOrder(key);
  }

  /** A source with the label of its form field; nothing without either. */
  getSource(value: unknown): { label: string; value: unknown } | undefined {
    return this.globals.getLeadConfigSelectionFieldValue('SourceId', value);
  }

  /** A campaign with the label of its form field; nothing without either. */
  getCampaign(value: unknown): { label: string; value: unknown } | undefined {
    return this.globals.getLeadConfigSelectionFieldValue('CampaignId', value);
  }

  /** Reports what the user did at an address. */
  createGA(...event: Parameters<LeadAnalytics['createGA']>): void {
    this.analytics.createGA(...event);
  }
}
