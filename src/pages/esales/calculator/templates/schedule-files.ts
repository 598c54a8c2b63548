import { computed, inject, linkedSignal } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { accepted, answered, hasCode } from '#core/functions/reply-codes';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import type { PaymentScheduleTemplate } from '#domain/units/records/unit-requests';
import { UnitService } from '#domain/units/unit.service';
import { load } from '#shared/page/load';
import type { Calculation } from '../calculation';

/**
 * A project's schedule templates, and the files that the service fills in from them. A file belongs to the figures that
 * it was made for, and is dropped with them. Create it in an injection context.
 */
export class ScheduleFiles {
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly units = inject(UnitService);

  private readonly figures = computed(
    () => {
      const { netPrice, totalDiscount, listPrice } = this.calculation.transaction;
      return {
        PurchasePrice: netPrice(),
        DiscountAmount: totalDiscount(),
        SelectedPrice: listPrice(),
      };
    },
    { equal: (a, b) => JSON.stringify(a) === JSON.stringify(b) },
  );
  /** The files' addresses by template id, for the present figures. */
  private readonly addresses = linkedSignal({
    source: this.figures,
    computation: () => new Map<Id, string | undefined>(),
  });
  private readonly list = load(() => this.fetchTemplates(), {
    loader: true,
    onLoaded: (list) => this.addresses.set(new Map(list.map(({ Id, Url }) => [Id, Url]))),
    onError: () => this.tell('lbl_ErrorPaymentScheduleTemplate'),
  });
  private readonly generated = load((id: Id) => this.generate(id), {
    loader: true,
    onError: () => this.tell('lbl_ErrorPSView'),
  });

  /** Empty until they have arrived. */
  readonly templates = computed(() => this.list.value() ?? []);

  constructor(readonly calculation: Calculation) {
    void this.list.run();
  }

  /** The address of a template's file, created if necessary; none when that failed, or a figure has changed since. */
  async addressOf({ Id }: PaymentScheduleTemplate): Promise<string | undefined> {
    const known = this.addresses().get(Id);
    if (known) return known;
    const asked = this.figures();
    if (!(await this.generated.run(Id)) || this.figures() !== asked) return undefined;
    const address = this.generated.value();
    this.addresses.update((addresses) => new Map(addresses).set(Id, address));
    return address;
  }

  private async fetchTemplates(): Promise<PaymentScheduleTemplate[]> {
    const ProjectId = this.calculation.project.Id;
    const reply = await this.units.getPaymentScheduleTemplate({ Filter: {}, Sort: {}, ProjectId });
    return answered(reply, 'PaymentScheTempDetailsList').PaymentScheTempDetailsList ?? [];
  }

  private async generate(TemplateId: Id): Promise<string | undefined> {
    const { UnitId } = this.calculation.unit;
    const reply = await this.units.getPaymentscheduleview({
      TemplateId,
      UnitId,
      ...this.figures(),
    });
    const isEmpty = hasCode(reply, ResponseCode.ZERO_STATE);
    return isEmpty ? undefined : accepted(reply).GeneratedUrl;
  }

  private tell(key: string): void {
    void this.alerts.showError(this.translation.translate(key));
  }
}
