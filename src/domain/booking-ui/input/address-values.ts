import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { parseAddress, type Place } from '#shared/pickers/places/parsed-address';

/** The values from a place for the buyer's address fields in this list. Parts that the place lacks are left out. */
export function addressValues(
  place: Place | null | undefined,
  fields: readonly FieldSetting[],
): FormValues {
  const address = parseAddress(place);
  if (!address) return {};
  const fieldNamed = (name: string) => fields.find(({ FieldName }) => FieldName === name);
  const values = {
    Address1: address.FormattedAddress,
    Address3: address.Area,
    Address4: address.Locality,
    Address5: address.State,
    PostalCode: address.Postcode,
    Country: fieldNamed('Country')?.SelectionValues?.find(({ Label }) => Label === address.Country),
  };
  return Object.fromEntries(
    Object.entries(values).filter(([name, value]) => value && fieldNamed(name)),
  );
}
