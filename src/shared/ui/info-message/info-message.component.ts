import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { InfoMessageType } from '#core/constants/layout';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** A remark in a coloured box. Texts must be translated already. */
export interface InfoMessageData {
  type?: InfoMessageType;
  /** Icon class before the title. */
  titleIcon?: string;
  title?: string;
  message?: string;
  showClose?: boolean;
  /** Without a margin around the box. */
  marginZero?: boolean;
}

/** A remark worth reading: a first-use tip, a warning or good news. */
@Component({
  selector: 'app-info-message',
  imports: [TranslatePipe],
  template: `
    <div class="info-message info-message--{{ data().type }}" [class.m0]="data().marginZero">
      @if (data().titleIcon; as icon) {
        <i class="start-icon {{ icon }}" aria-hidden="true"></i>
      }
      <div class="text">
        @if (data().title; as title) {
          <strong>{{ title }}</strong>
        }
        @if (data().message; as message) {
          <p>{{ message }}</p>
        }
      </div>
      @if (data().showClose) {
        <button
          type="button"
          class="nv-tap owicon-cancel"
          [attr.aria-label]="'btn_Close' | translate"
          (click)="closeCard()"
        ></button>
      }
    </div>
  `,
  styleUrl: './info-message.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InfoMessageComponent {
  readonly data = input.required<InfoMessageData>();
  readonly clicked = output();

  closeCard(): void {
    this.clicked.emit();
  }
}
