import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { LeadStage } from '#core/models/locale-settings';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SelectFieldComponent } from '#shared/fields/select-field/select-field.component';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import type { Lead } from '../../lead';
import { asOptions, stageOptions, targetsOf } from './action-choices';
import { ACTION_FORM, type ActionForm } from './action-form';

/** Asks to which stage leads go, and for a lost one why. */
@Component({
  selector: 'app-move-form',
  imports: [SelectFieldComponent, TextFieldComponent, TranslatePipe],
  template: `
    @let stageLabel = 'lbl_LeadPipelineStage' | translate;
    <h2>{{ 'txt_From' | translate }}</h2>
    <app-text-field
      name="moveLeadFrom"
      [label]="stageLabel"
      [text]="targets().from"
      [readOnly]="true"
    />
    <h2>{{ 'txt_To' | translate }}</h2>
    <app-select-field
      [label]="stageLabel"
      [options]="targets().options"
      [chosen]="target()"
      (picked)="target.set($event)"
    />
    @if (needsReason()) {
      <app-select-field
        class="further"
        [label]="('lbl_Reason' | translate) + '*'"
        [options]="reasons"
        [chosen]="reason()"
        (picked)="reason.set($event)"
      />
    }
    @if (remarks() === undefined) {
      <button type="button" class="nv-more" (click)="remarks.set('')">
        <i class="owicon-plus-circled-o" aria-hidden="true"></i>{{ 'lbl_AddRemarks' | translate }}
      </button>
    } @else {
      <app-text-field
        #remarksBox
        class="further"
        kind="area"
        name="others"
        [label]="'lbl_Remarks' | translate"
        [maxLength]="5000"
        (textChange)="remarks.set($event)"
      />
    }
  `,
  styleUrl: './action-form.scss',
  styles: `
    .further {
      margin-top: 6px;
    }
  `,
  providers: [{ provide: ACTION_FORM, useExisting: MoveFormComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MoveFormComponent implements ActionForm {
  readonly leads = input.required<readonly Lead[]>();
  /** The stage to start on, instead of the leads' next one. */
  readonly stage = input<LeadStage>();

  private readonly globals = inject(GlobalService);
  private readonly remarksBox = viewChild<unknown, ElementRef<HTMLElement>>('remarksBox', {
    read: ElementRef,
  });
  /** Read once, so that a sync of the settings doesn't undo the user's choice. */
  private readonly stages = stageOptions(this.globals.CrmStageSettings);

  protected readonly reasons = asOptions(this.globals.CrmSettings.LostReason ?? []);
  protected readonly targets = computed(() => targetsOf(this.stages, this.leads(), 'StageId'));
  protected readonly target = linkedSignal<readonly FieldOption[]>(() => {
    const { options, preset } = this.targets();
    return options.filter(({ Value }) => sameId(Value, this.stage()?.Id ?? preset));
  });
  protected readonly needsReason = computed(
    () => !!this.globals.getStage(this.target()[0]?.Value)?.RequireNotes,
  );
  /** It stays, and is sent, when the user then chooses a stage that needs none. */
  protected readonly reason = signal<readonly FieldOption[]>([]);

  readonly remarks = signal<string | undefined>(undefined);
  readonly values = computed(() => {
    const [target] = this.target();
    const [reason] = this.reason();
    if (!target || (this.needsReason() && !reason)) return undefined;
    // Never the record's own: a field of the lead form may have this name.
    return { StageId: target.Value, Notes: reason?.Value };
  });

  constructor() {
    // The box replaces the button that had the focus. Ionic renders its content a frame later.
    afterRenderEffect(() => {
      const box = this.remarksBox()?.nativeElement.querySelector('ion-textarea');
      if (box) requestAnimationFrame(() => void box.setFocus());
    });
  }
}
