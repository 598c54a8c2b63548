import { computed, inject, Injectable, signal } from '@angular/core';
import { filter, merge } from 'rxjs';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { accepted, isAccepted, RefusedError, refusalText } from '#core/functions/reply-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import type { Ballot, DocumentTemplatesReply } from '#domain/ballots/ballot';
import { BallotService } from '#domain/ballots/ballot.service';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { load } from '#shared/page/load';
import { pageNavigator } from '#shared/page/page-navigator';
import { isCovered, reloadOnChange } from '#shared/page/while-shown';
import { BallotDocuments } from './ballot-documents';
import { type BallotSetup, formSettings } from './ballot-setup';
import { BallotDraft, type BallotSection } from './draft/ballot-draft';

/** The page's ballot: the stored one, and the draft that is being filled in. */
@Injectable()
export class OpenBallot {
  private readonly service = inject(BallotService);
  private readonly projects = inject(ProjectService);
  private readonly documents = inject(BallotDocuments);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly navigator = pageNavigator();
  private readonly project = pageProject(this.projects.selectedProject ?? undefined);

  private readonly ballot = signal<Ballot | undefined>(undefined);
  private readonly filling = signal<BallotDraft | undefined>(undefined);
  private readonly opening = load(
    (ballotId?: Id) =>
      Promise.all([this.fetchSetup(() => !ballotId), ballotId ? this.fetch(ballotId) : undefined]),
    {
      loader: true,
      onLoaded: ([setup, ballot]) =>
        ballot ? this.show(ballot) : this.filling.set(new BallotDraft(setup)),
      // Of any other failure the page itself tells, since it stays empty.
      onError: (error) => error instanceof RefusedError && this.tellFailure(error),
    },
  );
  private readonly reading = load((ballotId: Id) => this.fetch(ballotId), {
    loader: true,
    onLoaded: (ballot) => this.take(ballot),
    onError: (error) => this.tellFailure(error),
  });
  private readonly editing = load(
    (ballotId: Id, section: BallotSection) =>
      Promise.all([this.fetchSetup((one) => one === section), this.fetch(ballotId)]),
    {
      loader: true,
      onLoaded: ([setup, ballot], _, section) => this.fillIn(setup, ballot, section),
      onError: (error) => this.tellFailure(error),
    },
  );

  /** The project's settings for ballots; none until they and the ballot have loaded. */
  readonly setup = computed(() => this.opening.value()?.[0]);
  readonly failed = this.opening.failed;
  /** None while a new ballot is filled in. */
  readonly stored = this.ballot.asReadonly();
  /** None while a stored ballot is only shown. */
  readonly draft = this.filling.asReadonly();

  constructor() {
    // A unit that is booked from here is no longer offered. The pages above lead to the queues of the units, and to the
    // buyers' leads.
    const covered = isCovered();
    const fromAbove = this.service.onRefreshBallots().pipe(filter(() => covered()));
    const bookings = inject(CommunicationService).onBookingChanged();
    reloadOnChange(merge(bookings, fromAbove), () => this.reload());
  }

  /** Reads a stored ballot, or starts a new one. */
  open(ballotId?: Id): void {
    void this.opening.run(ballotId);
  }

  /** Shows a ballot as the service has it, which ends any edit. */
  show(ballot: Ballot): void {
    this.take(ballot);
    this.endEdit();
  }

  /** Shows a ballot as the service has it, but for the section that is edited. */
  take(ballot: Ballot): void {
    this.ballot.set(this.documents.linkBallot(ballot));
  }

  /** Starts to edit one section, from the ballot as it is stored now: its buyers are saved whole. */
  async edit(section: BallotSection): Promise<void> {
    const ballot = this.ballot();
    if (ballot) await this.editing.run(ballot.Id, section);
  }

  /** A ballot as it is stored now. */
  async read(ballotId: Id): Promise<Ballot> {
    return this.documents.linkBallot(await this.fetch(ballotId));
  }

  /** Drops everything that was typed or uploaded. */
  endEdit(): void {
    this.filling.set(undefined);
  }

  /** Takes the ballot as it is stored now. Resolves with whether it could be read; if not, the user was told. */
  async reload(): Promise<boolean> {
    const ballot = this.ballot();
    return !!ballot && this.reading.run(ballot.Id);
  }

  private fillIn(setup: BallotSetup, stored: Ballot, section: BallotSection): void {
    this.show(stored);
    const ballot = this.ballot();
    if (ballot) this.filling.set(new BallotDraft(setup, { ballot, section }));
  }

  private async fetch(Id: Id): Promise<Ballot> {
    const reply = await this.service.getBallotById({ Id });
    const ballot = accepted(reply).Ballots?.[0];
    if (!ballot) throw new RefusedError(reply);
    return ballot;
  }

  /** The project's settings, with the documents that the sections to be filled in ask for. */
  private async fetchSetup(isFilledIn: (section: BallotSection) => boolean): Promise<BallotSetup> {
    const { Id: PropertyId, BallotConfigJson: config } = this.project.record() ?? {};
    if (!PropertyId || !config) throw new RefusedError(undefined);
    const maxUnits = this.projects.maxUnitPerBallot;
    const [ballotTemplates, buyerTemplates] = await Promise.all([
      isFilledIn('ballot') ? templatesOf(this.service.getBallotDocTemplates({ PropertyId })) : [],
      isFilledIn('buyer') ? templatesOf(this.service.getLeadsDocTemplates({ PropertyId })) : [],
    ]);
    const settings = formSettings(config);
    return { ...settings, projectId: PropertyId, maxUnits, ballotTemplates, buyerTemplates };
  }

  /**
   * If the ballot no longer exists the service says so, and the page goes back. Without settings the page only offers to
   * reload.
   */
  private tellFailure(error: unknown): void {
    if (!(error instanceof RefusedError)) return void this.toasts.presentErrorOrGenericMessage();
    if (!error.reply) return;
    void this.alerts.showError(refusalText(error));
    this.service.setRefreshBallots();
    this.navigator.back();
  }
}

/** The leads that are a ballot's buyers. */
export function buyerIds(ballot?: Ballot): (Id | undefined)[] {
  return (ballot?.Buyers ?? []).map(({ Id }) => Id);
}

/**
 * The templates in their order; none when the service refuses them. Without a reply it fails, since the form might not
 * ask for required documents.
 */
async function templatesOf(request: Promise<DocumentTemplatesReply>): Promise<DocumentSlot[]> {
  const reply = await request;
  const templates = isAccepted(reply) ? (reply.DocumentList ?? []) : [];
  return [...templates].sort((a, b) => (a.OrderNo ?? 0) - (b.OrderNo ?? 0));
}
