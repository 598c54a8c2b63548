import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { InfoMessageType } from '#core/constants/layout';
import { fillText } from '#core/functions/texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import {
  InfoMessageComponent,
  type InfoMessageData,
} from '#shared/ui/info-message/info-message.component';
import { ShownUnit } from '../shown-unit';
import { HoldCountdownComponent } from './hold-countdown.component';
import { holdLimit } from './hold-texts';
import { UnitHold } from './unit-hold';

const LIMIT_NOTES = {
  reached: {
    type: InfoMessageType.WARNING,
    titleIcon: 'owicon-warning',
    title: 'mesg_MaxHoldLimit',
    message: 'lbl_HoldStatusMsg5',
  },
  'one left': {
    type: InfoMessageType.INFO,
    titleIcon: 'owicon-info',
    title: 'mesg_HoldLimit',
    message: 'lbl_HoldStatusMsg6',
  },
} satisfies Record<string, InfoMessageData>;

/** Who holds the unit and for how long, and how near the user is to the limit of holds. */
@Component({
  selector: 'app-hold-panel',
  imports: [HoldCountdownComponent, InfoMessageComponent, IonButton, TranslatePipe],
  template: `
    <section class="nv-card">
      <p>{{ holder() }}</p>
      @if (!hold().AgentName) {
        <p class="nv-small nv-quiet">{{ 'lbl_HoldStatusMsg2' | translate }}</p>
      }
      @if (hold().ReleaseDate) {
        <app-hold-countdown
          [label]="(hold().AgentName ? 'lbl_HoldStatusMsg2b' : 'lbl_HoldStatusMsg3') | translate"
          [endsAt]="shown.holdEndsAt()"
        />
      }
      @if (shown.rules().enableUnHold) {
        <ion-button fill="outline" (click)="holds.unHold()">
          <i slot="start" class="owicon-unlock-o" aria-hidden="true"></i>
          {{ 'btn_UnHoldUnit' | translate }}
        </ion-button>
      }
    </section>
    @if (limitNote(); as note) {
      <app-info-message [data]="note" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--nv-3);
    }

    section {
      display: grid;
      justify-items: start;
      gap: var(--nv-1);
      padding: var(--nv-4);
    }

    ion-button {
      margin-top: var(--nv-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HoldPanelComponent {
  private readonly translation = inject(TranslationService);

  protected readonly shown = inject(ShownUnit);
  protected readonly holds = inject(UnitHold);
  protected readonly hold = computed(() => this.shown.unit().UnitHoldStatusDet ?? {});
  protected readonly holder = computed(() => {
    const { AgentName } = this.hold();
    const by = AgentName ? ` by ${AgentName}` : this.translation.translate('mesg_HoldBy');
    return fillText(this.translation.translate('lbl_HoldStatusMsg1'), { 0: by });
  });
  protected readonly limitNote = computed((): InfoMessageData | undefined => {
    const limit = holdLimit(this.hold());
    if (!limit) return undefined;
    const { title, message, ...look } = LIMIT_NOTES[limit];
    return {
      ...look,
      title: this.translation.translate(title),
      message: fillText(this.translation.translate(message), { 0: this.hold().MaxHoldPerUser }),
      marginZero: true,
    };
  });
}
