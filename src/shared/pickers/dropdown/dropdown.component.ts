import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { sameId } from '#core/functions/ids';
import type { Id } from '#core/models/id';
import type { SelectionItem } from '#core/models/selection-item';
import { RefusedDirective } from '#shared/directives/refused.directive';
import { PickListService } from '../list-search/pick-list.service';

/** Longer lists open in a modal of their own, where they can be searched. */
const LIMIT = 20;

/**
 * A choice from a list as a field of a form. It takes the form's value and shows it;
 * the form takes a new choice from `changed`.
 */
@Component({
  selector: 'app-nv-dropdown',
  imports: [IonInput, IonSelect, IonSelectOption, RefusedDirective],
  templateUrl: './dropdown.component.html',
  styleUrl: './dropdown.component.scss',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: NvDropdownComponent, multi: true }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvDropdownComponent implements ControlValueAccessor {
  readonly items = input<readonly SelectionItem[]>([]);
  readonly selectedValue = input<Id>();
  /** Translated. */
  readonly label = input('');
  readonly required = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Draws the frame of a refused value, with `fault` below it. */
  readonly invalid = input(false, { transform: booleanAttribute });
  /** Translated. */
  readonly fault = input('');
  /** The user's choice. */
  readonly changed = output<SelectionItem>();

  private readonly pickList = inject(PickListService);

  private readonly value = linkedSignal(() => this.selectedValue());
  /** The entry on show; a value without an entry leaves the earlier one. */
  protected readonly selectedItem = linkedSignal<
    SelectionItem | undefined,
    SelectionItem | undefined
  >({
    source: () => this.items().find((item) => sameId(item.value, this.value())),
    computation: (found, before) => found ?? before?.value,
  });
  protected readonly showModal = computed(() => this.items().length > LIMIT);
  protected readonly caption = computed(() => `${this.label()}${this.required() ? ' *' : ''}`);

  /** Shows the form's value; nothing and 0 leave the earlier choice. */
  writeValue(value: Id | null | undefined): void {
    if (value) this.value.set(value);
  }
  registerOnChange(): void {
    // The form listens to `changed`.
  }
  registerOnTouched(): void {
    // Nothing waits for it.
  }

  /** Shows the entry with this value and reports it. */
  setAndEmitItem(value: Id): void {
    this.value.set(value);
    const item = this.selectedItem();
    if (item) this.changed.emit({ ...item, checked: true });
  }

  /** Lets the user choose in the modal for long lists. */
  protected async openList(): Promise<void> {
    if (this.disabled()) return;
    const items = this.items().map((item) => ({ ...item, checked: item === this.selectedItem() }));
    const options = { title: this.label(), styleClass: 'modal-large' };
    const chosen = await this.pickList.pickOne(items, options);
    if (chosen) this.setAndEmitItem(chosen.value);
  }
}
