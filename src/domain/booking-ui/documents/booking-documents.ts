import { computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { FormMode } from '#core/constants/form-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { sameId } from '#core/functions/ids';
import { sameMeaning } from '#core/functions/same-data';
import { Modals } from '#core/modals/modals';
import type { DocumentSlot } from '#core/models/document-slot';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import type { BookingDetails } from '#domain/bookings/booking-details';
import type { Signatures } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { sendDocument } from '#domain/documents/send-document';
import {
  type DocumentSlotRemoval,
  type DocumentSlotUpload,
  emptiedSlot,
  filledSlot,
  type UploadedDocument,
  uploadForm,
  withSlot,
} from '#domain/documents/slots';
import { send } from '#shared/page/send';
import { type Drawings, signaturesOf } from '../signature/signatories';

/** The screen that shows the documents, and the booking that they belong to. */
export interface DocumentOwner {
  screenMode: FormMode;
  projectId: Id;
  /** The stored booking, as it was read last. */
  booking?: BookingDetails | null;
  /** Of a booking that is being created. */
  referenceId?: string | null;
  unitName: string;
  /** Called with each slot that has changed. */
  onChange?: (slot: DocumentSlot) => void;
  /** Called when no reply came: a document may have been stored all the same. */
  onLost?: () => void;
  /** Looks up whether the booking still is as the user has seen it. If not, they have been told. */
  isStill: () => Promise<boolean>;
}

/** The document slots of one booking, and all that the user does with them. Create it in an injection context. */
export class BookingDocuments {
  private readonly bookings = inject(BookingService);
  private readonly modals = inject(Modals);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly page = inject(DestroyRef);
  private readonly booking = computed(() => this.owner().booking, { equal: sameMeaning });
  /**
   * By slot, until the signed document is there: after a failure nobody should have to sign again. They are forgotten
   * when the booking has changed: they may be for another price, or by other buyers.
   */
  private readonly drawings = linkedSignal({
    source: this.booking,
    computation: () => new Map<Id | undefined, Drawings>(),
  });

  /** Set by the screen once it has loaded the booking. */
  readonly documentList = signal<readonly DocumentSlot[]>([]);
  readonly screenMode = computed(() => this.owner().screenMode);

  /** Uploads a file into a slot. A stored booking keeps the document before it as a version. */
  readonly uploadBookingDoc = sendDocument(
    (upload: DocumentSlotUpload) => this.bookings.uploadBookingDocument(this.formOf(upload)),
    (document, { fileId }) =>
      this.change(fileId, (slot) =>
        filledSlot(this.isIn(FormMode.Create) ? slot : withVersions(slot), document),
      ),
    { onLost: () => this.owner().onLost?.() },
  );

  /** Removes a document of a booking that isn't stored yet. */
  readonly removeUploadedDoc = send(
    ({ defaultDocId }: DocumentSlotRemoval) =>
      this.bookings.removeBookingDocument({ TempDocumentId: defaultDocId }),
    {
      onAccepted: ({ Message }, { fileId }) => {
        this.change(fileId, emptiedSlot);
        void this.toasts.presentToast(
          Message || this.translation.translate('mesg_DocumentRemoved'),
        );
      },
      onRefused: (reply) => this.alerts.showRequestError(reply?.Message),
    },
  );

  /** Generates a slot's document from its template, with signatures where they are given, and opens it. */
  readonly generateBookingDocument = sendDocument(
    ({ Id: TemplateId }: DocumentSlot, Signature?: Signatures) =>
      this.bookings.generateBookingDocument({
        BookingId: this.booking()?.Id ?? '',
        TemplateId,
        ...(Signature && { Signature }),
      }),
    (document, slot, signatures) => {
      if (signatures) this.drawings().delete(slot.Id);
      const isNewVersion = !!signatures && this.isIn(FormMode.View);
      this.change(slot.Id, (before) => ({
        ...filledSlot(isNewVersion ? withVersions(before) : before, document),
        IsOutdated: false,
      }));
      if (!this.page.destroyed) void this.openDoc(filledSlot(slot, document));
    },
    {
      success: 'mesg_SuccessGenerateDocument',
      failure: 'mesg_FailToGenerateDocument',
      showsRefusal: () => this.isIn(FormMode.View),
      onLost: () => this.owner().onLost?.(),
    },
  );

  constructor(private readonly owner: () => DocumentOwner) {}

  openDoc(slot: DocumentSlot): Promise<void> {
    const { projectId, unitName } = this.owner();
    return this.bookings.viewBookingDocument(projectId, slot, unitName);
  }

  /** Lets the signatories sign for the price on screen, then generates the document with their signatures. */
  async signDocument(slot: DocumentSlot): Promise<void> {
    if (!(await this.owner().isStill())) return;
    const drawings = this.drawings();
    const inputs = { data: slot, earlier: drawings.get(slot.Id) };
    const result = await import('../signature/doc-signature.component')
      .then((file) => this.modals.ask(file.NvBookingDocSignatureComponent, inputs))
      .catch(() => void this.alerts.showRequestError());
    if (!result?.data) return;
    drawings.set(slot.Id, result.data.drawings);
    await this.generateBookingDocument(slot, signaturesOf(result.data));
  }

  /** Takes over a slot that was changed on another screen. */
  replace(changed: DocumentSlot): void {
    this.documentList.update((slots) => withSlot(slots, changed.Id, () => changed));
  }

  /** Puts a ballot's documents into their slots, and empties all others. */
  takeFromBallot(
    documents: readonly (UploadedDocument & { TemplateId?: Id })[] | null | undefined,
  ): void {
    const documentOf = (slot: DocumentSlot) =>
      documents?.filter(({ Id, TemplateId }) => Id && sameId(TemplateId, slot.Id)).at(-1);
    this.documentList.update((slots) =>
      slots.map((slot) => filledSlot(slot, documentOf(slot) ?? {})),
    );
  }

  private formOf({ fileId, file }: DocumentSlotUpload): FormData {
    const { projectId, referenceId } = this.owner();
    return uploadForm({
      TemplateId: fileId,
      File: file,
      ...(this.isIn(FormMode.Create)
        ? { ReferenceId: referenceId }
        : { BookingId: this.booking()?.Id }),
      PropertyId: projectId,
    });
  }

  private change(id: Id | undefined, change: (slot: DocumentSlot) => DocumentSlot): void {
    const slot = this.documentList().find((each) => sameId(each.Id, id));
    if (!slot) return;
    const changed = change(slot);
    this.replace(changed);
    this.owner().onChange?.(changed);
  }

  private isIn(mode: FormMode): boolean {
    return this.screenMode() === mode;
  }
}

/** The slot as it is once its document, if it has one, has become an older version. */
function withVersions(slot: DocumentSlot): DocumentSlot {
  return slot.DefaultDocId ? { ...slot, IsMoreThan1Doc: true } : slot;
}
