import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { RefusedDirective } from '#shared/directives/refused.directive';
import { parseAddress, type ParsedAddress, type Place } from './parsed-address';
import { PlaceSearchComponent } from './place-search.component';

/** The output of an address field: only its text while the user types, all parts after a pick. */
export type AddressChange = Pick<ParsedAddress, 'FormattedAddress'> & Partial<ParsedAddress>;

/** A box for a street address that suggests places. */
@Component({
  selector: 'app-nv-address',
  imports: [IonInput, PlaceSearchComponent, RefusedDirective],
  template: `
    <app-place-search (picked)="populateAddress($event)">
      <ion-input
        fill="outline"
        labelPlacement="floating"
        autocapitalize="words"
        autocomplete="off"
        [appRefused]="invalid() && !text()"
        [label]="caption()"
        [value]="text()"
        (ionInput)="report({ FormattedAddress: $event.detail.value ?? '' })"
      />
    </app-place-search>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvAddressComponent {
  readonly label = input<string>();
  readonly required = input(false, { transform: booleanAttribute });
  /** The form's check has failed: an empty box is marked. */
  readonly invalid = input(false, { transform: booleanAttribute });
  readonly address = input<string | null>();
  readonly addressObjectChange = output<AddressChange>();

  protected readonly text = linkedSignal(() => this.address() ?? '');
  protected readonly caption = computed(
    () => (this.label() || 'Address 1') + (this.required() ? '*' : ''),
  );

  protected populateAddress(place: Place): void {
    const address = parseAddress(place);
    if (address) this.report(address);
  }

  protected report(change: AddressChange): void {
    this.text.set(change.FormattedAddress);
    this.addressObjectChange.emit(change);
  }
}
