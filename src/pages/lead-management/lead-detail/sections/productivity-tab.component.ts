import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { NvPeriodComponent } from '#shared/ui/period/period.component';
import {
  NvZeroStateComponent,
  type ZeroStateData,
} from '#shared/ui/zero-state/zero-state.component';
import { Productivity } from '../state/productivity';

/** The lead's calls, messages and completed tasks in a period. */
@Component({
  selector: 'app-productivity-tab',
  imports: [LoadFailureComponent, NvPeriodComponent, NvZeroStateComponent, TranslatePipe],
  templateUrl: './productivity-tab.component.html',
  styleUrl: './productivity-tab.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProductivityTabComponent {
  protected readonly productivity = inject(Productivity);
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);

  protected readonly cells = computed(() => {
    const figures = this.productivity.figures();
    const duration = figures?.ApproximateDuration;
    const whatsApp = { caption: 'txt_ApproxWhatsapp', count: figures?.ApproximateWhatsapp };
    return [
      { caption: 'txt_ApproxCalls', count: figures?.ApproximateCalls, duration },
      ...(this.globals.isWhatsAppApplicable() ? [whatsApp] : []),
      { caption: 'txt_EmailsSent', count: figures?.EmailsSent },
      { caption: 'txt_CompletedTasks', count: figures?.CompletedTasks },
    ] as { caption: string; count?: number; duration?: string }[];
  });

  protected readonly noActivity = computed<ZeroStateData | undefined>(() => {
    const message = this.productivity.emptyMessage();
    if (!message) return undefined;
    return {
      title: message.Title ?? this.translation.translate('lbl_NoActivityYet'),
      body: message.Body ?? this.translation.translate('txt_NoActivityYetText'),
    };
  });
}
