import { computed, signal, type WritableSignal } from '@angular/core';
import { CustomFieldType } from '#core/constants/form-codes';
import { hasAnyValue } from '#core/functions/custom-form/checks';
import { requestValues } from '#core/functions/custom-form/payload';
import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { FieldRecord } from '#domain/booking-ui/input/field-record';
import type { DepositConfig } from '#domain/bookings/book-form-config';
import type { BookingPayment } from '#domain/bookings/booking-details';
import type { SentDeposit } from '#domain/bookings/booking-info';
import type { FormFault } from '../form-fault';
import type { DepositSource } from './deposit-source';

const MOST_DEPOSITS = 5;

/** The field under which a deposit's proof is sent. */
export const PROOF_FIELD: FieldSetting = {
  FieldName: 'PaymentDoc',
  Label: '',
  Type: CustomFieldType.FileUpload,
};

/** Returns the address of a proof, by its file name and its payment. */
export type ProofLink = (fileName: string, paymentId?: Id) => string;

/** One part of a deposit. */
export interface PartialDeposit {
  readonly values: FieldRecord;
  readonly proof: WritableSignal<DocumentSlot>;
  /** The stored payment, to which a proof that is uploaded here belongs; none for a new part. */
  readonly paymentId?: Id;
}

/** The id of the card of the deposit at an index. */
export function depositCardId(index: number): string {
  return `divPartialDeposit${index + 1}`;
}

/** A deposit that is paid in up to five parts, each with the project's fields and perhaps a proof. */
export class PartialDeposits {
  /** The fields of each part. */
  readonly fields: readonly FieldSetting[];
  /** Each part has a slot for its proof. */
  readonly allowUploadDepositDoc: boolean;

  private readonly config: DepositConfig;
  private readonly translate: Translate;
  private readonly parts = signal<readonly PartialDeposit[]>([]);

  readonly list = this.parts.asReadonly();
  readonly amounts = computed(() =>
    this.list().map(({ values }) => Number(values.get('Amount')) || 0),
  );
  /** How many parts the project allows. */
  readonly most: number;
  readonly canAdd = computed(() => this.list().length < this.most);

  constructor({ settings, translate }: DepositSource) {
    this.config = settings.PropertyConfig?.DepositConfig ?? {};
    this.most = Math.min(this.config.MaxDeposit ?? 0, MOST_DEPOSITS);
    this.translate = translate;
    this.fields = settings.BookingConfig?.BookingPaymentSetting ?? [];
    this.allowUploadDepositDoc = !!this.config.AllowUploadDocument;
  }

  /** Puts a stored booking's payments into the form, in place of the present values. */
  fill(payments: readonly BookingPayment[], codes: readonly string[], link: ProofLink): void {
    this.parts.set(
      payments.slice(0, MOST_DEPOSITS).map((payment) => {
        const values = new FieldRecord();
        values.fill(this.fields, payment, codes);
        const proof = signal({ ...this.emptyProof(), ...storedProof(payment, link) });
        return { values, proof, paymentId: payment.BookingPaymentId || undefined };
      }),
    );
  }

  /** Adds a part, with the project's default amount. */
  add(): void {
    if (!this.canAdd()) return;
    const Amount = Number(this.config.DefaultDepositAmount);
    const values = new FieldRecord(Amount ? { Amount } : {});
    this.parts.update((parts) => [...parts, { values, proof: signal(this.emptyProof()) }]);
  }

  /** Removes a part; the later ones move up with their proofs. */
  remove(deposit: PartialDeposit): void {
    this.parts.update((parts) => parts.filter((other) => other !== deposit));
  }

  /** Marks the fields that fail, and returns a fault for each part that fails. */
  check(): FormFault[] {
    return this.list().flatMap((deposit, index) => {
      const message = this.faultOf(deposit);
      return message === undefined ? [] : { message, elementId: depositCardId(index) };
    });
  }

  /** The parts as they are sent; nothing where the project asks nothing of a part. */
  requestValues(): { Deposits?: SentDeposit[] } {
    if (!this.sentFields.length) return {};
    return { Deposits: this.list().map((part) => this.payload(part)) };
  }

  private get sentFields(): readonly FieldSetting[] {
    return this.allowUploadDepositDoc ? [...this.fields, PROOF_FIELD] : this.fields;
  }

  private payload({ values, proof }: PartialDeposit): FormValues {
    // A field without an entry would be left out.
    return requestValues(this.sentFields, { ...values.values(), PaymentDoc: {} }, proof());
  }

  private faultOf(deposit: PartialDeposit): string | undefined {
    const { values, proof } = deposit;
    const { translate } = this;
    values.clearMarks();
    const result = values.check(this.fields, translate('txt_EnterRequiredDetails'), translate);
    if (!result.valid) return result.message;
    if (!hasAnyValue(this.sentFields, this.payload(deposit))) return translate('mesg_DepositEmpty');
    const lacksProof = this.allowUploadDepositDoc && proof().Required && !proof().DefaultDocId;
    return lacksProof ? translate('mesg_DocumentNeedUpload') : undefined;
  }

  private emptyProof(): DocumentSlot {
    return {
      Title: this.translate('lbl_Cheque'),
      Required: !!this.config.RequireDocument,
      AllowUpload: true,
      IsImage: true,
      IsTempFile: true,
    };
  }
}

function storedProof({ PaymentDoc }: BookingPayment, link: ProofLink): Partial<DocumentSlot> {
  if (!PaymentDoc?.Title) return { IsTempFile: false };
  const { Id, Title, DocType, Date, SubTitle } = PaymentDoc;
  const Url = link(`${Title}.${DocType}`, Id);
  return { IsTempFile: false, DefaultDocId: Title, DocType, Date, SubTitle, Url };
}
