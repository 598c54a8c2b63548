/** A part of a place's address, such as its street; the first type says which. */
export interface AddressComponent {
  types: string[];
  long_name: string;
  short_name: string;
}

/** The fields of the map service's places that forms read. */
export interface Place {
  address_components?: AddressComponent[];
}

/** The address of a place. A part that the place lacks is empty. */
export interface ParsedAddress {
  StreetNumber: string;
  StreetName: string;
  /** With its suffix, as in "94043-1351". */
  Postcode: string | null;
  /** Town or city. */
  Locality: string;
  /** Neighbourhood. */
  Area: string;
  /** Its short name. */
  State: string;
  Country: string;
  /** Street number and street name. */
  FormattedAddress: string;
}

/** The last part of a place's address that is of this type. */
export function addressPart(place: Place, type: string): AddressComponent | undefined {
  return place.address_components?.filter(({ types }) => types[0] === type).at(-1);
}

/** Reads the address of a place; none when it has no parts. */
export function parseAddress(place: Place | null | undefined): ParsedAddress | undefined {
  if (!place?.address_components) return undefined;
  const long = (type: string) => addressPart(place, type)?.long_name ?? '';
  const short = (type: string) => addressPart(place, type)?.short_name ?? '';
  const [StreetNumber, StreetName] = [long('street_number'), long('route')];
  const postcode = long('postal_code');
  return {
    StreetNumber,
    StreetName,
    Postcode: postcode ? join('-', postcode, long('postal_code_suffix')) : null,
    Locality: long('locality') || short('administrative_area_level_2'),
    Area: long('neighborhood'),
    State: short('administrative_area_level_1'),
    Country: long('country'),
    FormattedAddress: join(' ', StreetNumber, StreetName),
  };
}

function join(separator: string, ...texts: string[]): string {
  return texts.filter(Boolean).join(separator);
}
