import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { formatDateAs } from '#core/functions/dates';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { ScheduleType } from '#domain/pricing/calculator-settings';
import { indonesianPlan, planForPrice } from '#domain/pricing/indonesian-plan';
import { malaysianSchedule } from '#domain/pricing/malaysian-schedule';
import type { ScheduleStage } from '#domain/pricing/schedule';
import { type SingaporeBuyer, singaporeSchedule } from '#domain/pricing/singapore-schedule';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { NvDatetimeComponent } from '#shared/pickers/date-time/date-time.component';
import { asDate } from '#shared/pickers/date-time/typed-date';
import type { Calculation } from '../calculation';
import { bookingFeeOf } from '../project-terms';

/** A payment schedule by the rules of the project's country, under the fields that it depends on. */
@Component({
  selector: 'app-schedule-section',
  imports: [NvDatetimeComponent, SelectFieldComponent, TranslatePipe],
  templateUrl: './schedule-section.component.html',
  styleUrl: './schedule-section.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduleSectionComponent {
  readonly calculation = input.required<Calculation>();

  private readonly alerts = inject(NotificationService);
  private readonly translate = inject(TranslationService).translate;
  private readonly texts = inject(OrganisationTexts);

  protected readonly ScheduleType = ScheduleType;
  protected readonly type = computed(() => this.calculation().settings.PsType);
  /** The two pick lists of Singapore. */
  protected readonly buyerFields = computed(() => {
    const { settings, buyer } = this.calculation();
    const field = (name: keyof SingaporeBuyer, options?: readonly FieldOption[] | null) => ({
      name,
      options: options ?? [],
      chosen: (options ?? []).filter(({ Value }) => sameId(Value, buyer()[name])),
    });
    const { ResidencyOptions, PropertyProfileOptions } = settings.PsSingaporeConfig ?? {};
    return [
      { ...field('residency', ResidencyOptions), label: 'lbl_Residency', hint: 'lbl_ASBD' },
      {
        ...field('propertyProfile', PropertyProfileOptions),
        label: 'lbl_PropertyProfile',
        hint: 'lbl_ExistingBuyer',
      },
    ];
  });
  protected readonly stages = computed((): ScheduleStage[] => {
    const { settings, transaction, buyer } = this.calculation();
    switch (this.type()) {
      case ScheduleType.SINGAPORE: {
        const option = Number(settings.PsSGOptionPercentage ?? 0);
        return singaporeSchedule(transaction.netPrice(), option, buyer(), this.translate);
      }
      case ScheduleType.MALAYSIA:
        return malaysianSchedule(
          transaction.listPrice(),
          transaction.totalDiscount(),
          this.translate,
        );
      case ScheduleType.INDONESIA:
        return this.datedPlan();
      default:
        return [];
    }
  });

  constructor() {
    effect(() => {
      if (this.type() === ScheduleType.INDONESIA && !this.stages().length)
        untracked(() => void this.tellOfMissingPlan());
    });
  }

  protected describeBuyer(name: keyof SingaporeBuyer, [option]: readonly FieldOption[]): void {
    if (option) this.calculation().buyer.update((buyer) => ({ ...buyer, [name]: option.Value }));
  }

  /** Indonesia's plan for the chosen price; no stages when the project has none for it. */
  private datedPlan(): ScheduleStage[] {
    const { project, unit, settings, transaction, bookingDate } = this.calculation();
    const plan = planForPrice(settings.PsIDConfig, unit.PriceFields, transaction.listPrice());
    const purchase = {
      netPrice: transaction.netPrice(),
      bookingFee: bookingFeeOf(project),
      bookingDate: asDate(bookingDate()) ?? new Date(),
    };
    const formatDay = (day: Date) => formatDateAs(day, this.texts.datePattern);
    return plan ? indonesianPlan(plan, purchase, this.translate, formatDay) : [];
  }

  private tellOfMissingPlan(): Promise<unknown> {
    return this.alerts.showAlertAsync(
      'No plan configured',
      'Cannot find plan for selected price scheme',
    );
  }
}
