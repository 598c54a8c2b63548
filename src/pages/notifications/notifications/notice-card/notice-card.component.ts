import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import type { NamedNotice } from '#core/models/notice';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { RippleEffectDirective } from '#shared/directives/ripple-effect.directive';
import { elementSize } from '#shared/util/element-size';

/** One notice: its kind, project, first three lines and time. */
@Component({
  selector: 'app-notice-card',
  imports: [RippleEffectDirective, TranslatePipe],
  template: `
    <button type="button" class="open" rippleEffect (click)="opened.emit()">
      <span class="what">
        @if (!notice().wasRead) {
          <i class="dot" role="img" aria-label="Unread"></i>
        }
        <span>{{ notice().secondLevelName }}</span>
        @if (notice().secondLevelName && notice().PropertyName) {
          <i class="owicon-circle" aria-hidden="true"></i>
        }
        <span class="nv-cut">{{ notice().PropertyName }}</span>
      </span>
      <span class="nv-row">
        <span #message class="message nv-grow">{{ notice().Message }}</span>
        @if (notice().Route) {
          <i class="owicon-arrow-right nv-quiet" aria-hidden="true"></i>
        }
      </span>
      <span class="when">{{ notice().CreateDateTimeString }}</span>
    </button>
    @if (showDrillDown()) {
      <button type="button" class="nv-more" (click)="viewMore.emit()">
        {{ 'lbl_ViewMore' | translate }}
      </button>
    }
  `,
  styleUrl: './notice-card.component.scss',
  host: { '[class.unread]': '!notice().wasRead' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoticeCardComponent {
  readonly notice = input.required<NamedNotice>();
  readonly opened = output();
  readonly viewMore = output();

  private readonly message = viewChild.required<ElementRef<HTMLElement>>('message');
  private readonly size = elementSize(this.message);

  /** The text is cut. Sizes are reported for all cards after one layout, so reading here forces no other. */
  protected readonly showDrillDown = computed(() => {
    const size = this.size();
    return !!size && this.message().nativeElement.scrollHeight > size.height + 1;
  });
}
