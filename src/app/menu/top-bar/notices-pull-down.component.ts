import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { UnreadNotices, upToNine } from '#app/notices/unread-notices';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvWidgetLoadingComponent } from '#shared/ui/widget-loading/widget-loading.component';

/** The newest notices, under the bell of the top bar. */
@Component({
  selector: 'app-notices-pull-down',
  imports: [NvWidgetLoadingComponent, TranslatePipe],
  templateUrl: './notices-pull-down.component.html',
  styleUrl: './notices-pull-down.component.scss',
  host: {
    '[class.empty]': 'isEmpty()',
    '(click)': 'keepOpen($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoticesPullDownComponent {
  readonly viewAll = output();

  protected readonly notices = inject(UnreadNotices);
  protected readonly upToNine = upToNine;
  protected readonly isEmpty = computed(() => !this.notices.unReadNotifications().length);

  /** A tap beside the buttons closes nothing. */
  protected keepOpen(event: Event): void {
    if (!(event.target as Element).closest('button')) event.stopPropagation();
  }
}
