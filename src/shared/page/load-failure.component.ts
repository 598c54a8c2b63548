import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ZeroStateActionType } from '#core/constants/dashboard-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';

/** Replaces content that couldn't be loaded: says so, and offers a reload. */
@Component({
  selector: 'app-load-failure',
  imports: [NvZeroStateComponent, TranslatePipe],
  template: `
    <app-nv-zero-state
      [data]="{
        titleIcon: 'owicon-warning-o',
        body: textKey() | translate,
        actionType: button,
        actionIcon: 'owicon-change',
        actionText: 'btn_Reload' | translate,
      }"
      (buttonClicked)="reload.emit()"
    />
  `,
  styles: ':host { display: block; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadFailureComponent {
  /** The translation key of what it says. */
  readonly textKey = input('lbl_ErrorProcessingRequest');
  readonly reload = output();

  protected readonly button = ZeroStateActionType.BUTTON;
}
