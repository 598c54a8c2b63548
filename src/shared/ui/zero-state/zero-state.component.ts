import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';

/** The content of a zero state, for a list or widget without anything to show. Texts must be translated already. */
export interface ZeroStateData {
  /** Icon class of the large icon. */
  titleIcon?: string;
  title?: string;
  body?: string;
  /** 0: no action. */
  actionType?: ZeroStateActionType | 0;
  actionText?: string;
  /** Icon class; a button has a plus and a link an arrow when there is none. */
  actionIcon?: string;
}

/** Says that there is nothing to show, and offers at most one action. */
@Component({
  selector: 'app-nv-zero-state',
  imports: [IonButton],
  template: `
    @if (data().titleIcon; as icon) {
      <i class="icon {{ icon }}" aria-hidden="true"></i>
    }
    @if (data().title; as title) {
      <h3>{{ title }}</h3>
    }
    @if (data().body; as body) {
      <p>{{ body }}</p>
    }
    @if (data().actionType) {
      <ion-button [fill]="isButton() ? 'outline' : 'clear'" (click)="clicked($event)">
        <i [attr.slot]="isButton() ? 'start' : 'end'" [class]="actionIcon()" aria-hidden="true"></i>
        {{ data().actionText }}
      </ion-button>
    }
  `,
  styleUrl: './zero-state.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvZeroStateComponent {
  readonly data = input.required<ZeroStateData>();
  readonly buttonClicked = output<Event>();

  protected readonly isButton = computed(
    () => this.data().actionType === ZeroStateActionType.BUTTON,
  );
  protected readonly actionIcon = computed(
    () =>
      this.data().actionIcon || (this.isButton() ? 'owicon-plus-circled-o' : 'owicon-arrow-right'),
  );

  clicked(event: Event): void {
    this.buttonClicked.emit(event);
  }
}
