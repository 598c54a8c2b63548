import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { sameId } from '#core/functions/ids';
import type { FieldOption } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { RefusedDirective } from '#shared/directives/refused.directive';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';

/** A labelled box for one or several of some choices: a few open beside it, many in a modal with a search. */
@Component({
  selector: 'app-select-field',
  imports: [IonSelect, IonSelectOption, RefusedDirective],
  template: `
    <!-- Ionic's modal never opens: "openInstead" shows our own. "popover" would delay it after typing. -->
    <ion-select
      fill="outline"
      labelPlacement="floating"
      [interface]="searchable() ? 'modal' : 'popover'"
      [appRefused]="fault() !== undefined"
      [label]="label()"
      [multiple]="multiple()"
      [disabled]="readOnly()"
      [errorText]="fault()"
      [compareWith]="sameId"
      [value]="value()"
      (ionChange)="choose($event.detail.value)"
    >
      @for (option of listed(); track option.Value) {
        <ion-select-option [value]="option.Value" [disabled]="option.disable">{{
          option.Label
        }}</ion-select-option>
      }
    </ion-select>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectFieldComponent {
  private readonly pickLists = inject(PickListService);

  readonly label = input('');
  readonly options = input.required<readonly FieldOption[]>();
  readonly chosen = input<readonly FieldOption[]>([]);
  readonly multiple = input(false);
  /** The choices are many: they open in a modal with a search. */
  readonly searchable = input(false);
  /** The title of that modal: the label without its star. */
  readonly searchTitle = input('');
  readonly readOnly = input(false);
  /** The error message. */
  readonly fault = input<string>();
  /** The new choice, in the order of the options. Of several, those that aren't on offer stay, at the end. */
  readonly picked = output<FieldOption[]>();

  protected readonly sameId = sameId;
  /** A box that opens a modal of its own only shows what is chosen. */
  protected readonly listed = computed(() =>
    this.searchable() ? this.chosen().filter(({ Label }) => Label) : this.options(),
  );
  protected readonly value = computed(() => {
    const ids = this.chosen().map(({ Value }) => Value);
    return this.multiple() ? ids : ids[0];
  });

  constructor() {
    const box = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // In the capture phase, before Ionic's control opens its own list.
    box.addEventListener('click', (event) => this.openInstead(event), { capture: true });
  }

  protected choose(value: Id | Id[]): void {
    this.pick(Array.isArray(value) ? value : [value]);
  }

  /** Lets the user search the choices; closed without a change, all stays as it was. */
  protected async openSelectionList(): Promise<void> {
    const entries = this.options().map((option) => ({
      value: option.Value,
      text: option.Label,
      disable: option.disable,
      checked: this.chosen().some(({ Value }) => sameId(Value, option.Value)),
    }));
    const modal = { title: this.searchTitle() };
    const picked = this.multiple()
      ? (await this.pickLists.pickSeveral(entries, modal))?.entries
      : await this.pickLists.pickOne(entries, modal).then((entry) => entry && [entry]);
    if (picked) this.pick(picked.map(({ value }) => value));
  }

  private pick(ids: readonly Id[]): void {
    const isOffered = (one: FieldOption) =>
      this.options().some(({ Value }) => sameId(Value, one.Value));
    const picked = this.options().filter(({ Value }) => ids.some((id) => sameId(id, Value)));
    const kept = this.multiple() ? this.chosen().filter((one) => !isOffered(one)) : [];
    this.picked.emit([...picked, ...kept]);
  }

  private openInstead(event: Event): void {
    if (!this.searchable()) return;
    event.stopPropagation();
    // A click on the box fires a second time, from its button.
    if (event.composedPath()[0] instanceof HTMLButtonElement) void this.openSelectionList();
  }
}
