import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type { OrgOption } from '#core/models/org-option';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** Asks a user of several organisations for one. Few need it, and its code is large: defer it. */
@Component({
  selector: 'app-organisation-select',
  imports: [IonSelect, IonSelectOption, ReactiveFormsModule, TranslatePipe],
  template: `
    <ion-select
      fill="outline"
      interface="popover"
      [formControl]="control()"
      [label]="'lbl_OrganizationName' | translate"
      [placeholder]="('lbl_OrganizationName' | translate) + ' *'"
    >
      @for (organisation of organisations(); track organisation.Key) {
        <ion-select-option [value]="organisation.Key">{{ organisation.Value }}</ion-select-option>
      }
    </ion-select>
  `,
  styles: `
    // Its arrow at the far end, though no visible label pushes it there.
    ion-select::part(container),
    ion-select::part(placeholder),
    ion-select::part(text) {
      flex: 1;
    }

    // For screen readers only, like the labels of the form's other boxes.
    ion-select::part(label) {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OrganisationSelectComponent {
  readonly control = input.required<FormControl<string | null>>();
  readonly organisations = input.required<readonly OrgOption[]>();
}
