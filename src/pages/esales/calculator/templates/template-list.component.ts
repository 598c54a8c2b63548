import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import { Sharing } from '#core/sharing/sharing';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { PaymentScheduleTemplate } from '#domain/units/records/unit-requests';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import type { ScheduleFiles } from './schedule-files';
import { ScheduleSharing } from './schedule-sharing';

/** The payment schedules that the service fills in: a tap shows one, its menu shares it. */
@Component({
  selector: 'app-template-list',
  imports: [NvEllipsisMenuComponent, NvZeroStateComponent, TranslatePipe],
  template: `
    @for (template of files().templates(); track template.Id) {
      <div class="nv-card nv-row">
        <button type="button" class="nv-row nv-grow" (click)="act(template, ShareKind.View)">
          <i class="owicon-document nv-icon" aria-hidden="true"></i>
          {{ template.Title }}
        </button>
        <app-nv-ellipsis-menu [data]="shareOptions" (changed)="act(template, $event.value)" />
      </div>
    } @empty {
      <app-nv-zero-state
        [data]="{ titleIcon: 'owicon-bank', title: 'lbl_NoPaymentScheduleTemplate' | translate }"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--nv-2);
      padding: var(--nv-4);
    }

    .nv-card {
      display: flex;
    }

    button {
      gap: var(--nv-3);
      min-height: 60px;
      padding: var(--nv-2) var(--nv-4);
      font: 500 1rem/1.4 var(--nv-font);
      text-align: start;
      outline-offset: -3px;
      cursor: pointer;
    }

    @media (min-width: 959px) {
      :host {
        padding: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TemplateListComponent {
  readonly files = input.required<ScheduleFiles>();

  private readonly sharing = inject(ScheduleSharing);

  protected readonly ShareKind = ShareKind;
  protected readonly shareOptions = inject(Sharing)
    .options(true)
    .map(({ value, text }) => ({ value, text }));

  protected async act(template: PaymentScheduleTemplate, kind: number): Promise<void> {
    const files = this.files();
    const address = await files.addressOf(template);
    if (address)
      await this.sharing.act(kind as ShareKind, template.Title, address, files.calculation);
  }
}
