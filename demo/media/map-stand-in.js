// Stands in for the map service's script. Markers and info windows are elements, so that a test can count and read them.

/** Pixels for one degree at zoom 15. */
const DEGREE = 23300;

/** One place has a house number and a postal code, the other has neither: the geocoder completes it. */
const places = [
  {
    place_id: 'pl1',
    main_text: '12 Lantern Quay',
    secondary_text: 'Harbourside',
    number: '12',
    route: 'Lantern Quay',
    postal: '098112',
    lat: 1.302,
    lng: 103.852,
  },
  {
    place_id: 'pl2',
    main_text: 'Old Orchard Lane',
    secondary_text: 'Fern Hill',
    number: '',
    route: 'Old Orchard Lane',
    postal: '',
    lat: 1.31,
    lng: 103.86,
  },
];

/** Coordinates come as numbers or as functions. */
const degrees = (value) => (typeof value === 'function' ? value() : value);

const found = (text) => {
  const wanted = text.toLowerCase();
  return wanted ? places.filter((place) => place.main_text.toLowerCase().includes(wanted)) : [];
};

function details(place) {
  const part = (type, name) => (name ? [{ types: [type], long_name: name, short_name: name }] : []);
  return {
    place_id: place.place_id,
    name: place.main_text,
    formatted_address: `${place.main_text}, ${place.secondary_text}`,
    types: ['route'],
    address_components: [
      ...part('street_number', place.number),
      ...part('route', place.route),
      ...part('locality', 'Demo City'),
      ...part('country', 'Singapore'),
      ...part('postal_code', place.postal),
    ],
    geometry: { location: new LatLng(place.lat, place.lng) },
  };
}

class StreetMap {
  listeners = {};

  constructor(element, { center } = {}) {
    this.element = element;
    this.center = center;
    element.textContent = '';
    const ground = new URL('map-tile.svg', import.meta.url);
    Object.assign(element.style, {
      position: 'relative',
      overflow: 'hidden',
      background: `url("${ground}") center`,
    });
  }

  /** Puts an element's lower edge at a position. */
  place(node, position, lift = 0) {
    const right = (degrees(position.lng) - degrees(this.center.lng)) * DEGREE;
    const up = (degrees(position.lat) - degrees(this.center.lat)) * DEGREE + lift;
    Object.assign(node.style, {
      position: 'absolute',
      left: `calc(50% + ${right}px)`,
      top: `calc(50% - ${up}px)`,
      transform: 'translate(-50%, -100%)',
    });
    this.element.append(node);
  }

  setCenter(position) {
    this.center = position;
  }

  addListener(name, listener) {
    (this.listeners[name] ??= []).push(listener);
  }
}

class Marker {
  constructor({ position, icon, title = '', map }) {
    this.position = position;
    this.node = document.createElement('img');
    this.node.className = 'map-marker';
    this.node.alt = title;
    this.node.src = icon?.url ?? icon ?? '';
    this.node.width = icon?.scaledSize?.width ?? 30;
    this.node.height = icon?.scaledSize?.height ?? 30;
    this.setMap(map);
  }

  setMap(map) {
    this.map = map;
    if (map) map.place(this.node, this.position);
    else this.node.remove();
  }

  addListener(name, listener) {
    this.node.addEventListener(name, listener);
  }
}

class InfoWindow {
  constructor({ content = '' } = {}) {
    this.node = document.createElement('div');
    this.node.className = 'map-info';
    Object.assign(this.node.style, {
      zIndex: 1,
      padding: '8px 12px',
      borderRadius: '10px',
      background: '#fff',
      color: '#2c2c2c',
      boxShadow: '0 2px 10px #0003',
    });
    this.setContent(content);
  }

  /** A text counts as markup, as it does in the real script. */
  setContent(content) {
    if (typeof content === 'string') this.node.innerHTML = content;
    else this.node.replaceChildren(content);
  }

  /** Takes (map, marker) or ({ map, anchor }). */
  open(target, anchor) {
    const marker = anchor ?? target.anchor;
    const map = anchor ? target : (target.map ?? marker.map);
    this.node.style.translate = '';
    map.place(this.node, marker.position, marker.node.height + 6);
    this.stayOn(map.element);
  }

  /** Moves the window in from the edges. The real script moves the map. */
  stayOn(element) {
    const [window, map] = [this.node.getBoundingClientRect(), element.getBoundingClientRect()];
    const right = Math.max(0, map.left - window.left) + Math.min(0, map.right - window.right);
    const down = Math.max(0, map.top - window.top);
    this.node.style.translate = `${right}px ${down}px`;
  }

  close() {
    this.node.remove();
  }
}

class Size {
  constructor(width, height) {
    Object.assign(this, { width, height });
  }
}

class LatLng {
  constructor(lat, lng) {
    this.lat = () => lat;
    this.lng = () => lng;
  }
}

const AutocompleteSuggestion = {
  async fetchAutocompleteSuggestions({ input }) {
    const suggestions = found(input).map(({ place_id, main_text, secondary_text }) => ({
      placePrediction: {
        placeId: place_id,
        text: { text: `${main_text}, ${secondary_text}` },
        mainText: { text: main_text },
        secondaryText: { text: secondary_text },
      },
    }));
    return { suggestions };
  },
};

class Place {
  constructor({ id }) {
    this.id = id;
  }

  async fetchFields() {
    const place = places.find(({ place_id }) => place_id === this.id);
    if (!place) throw new Error('NOT_FOUND');
    const { address_components, formatted_address, geometry } = details(place);
    this.formattedAddress = formatted_address;
    this.location = geometry.location;
    this.addressComponents = address_components.map(({ long_name, short_name, types }) => ({
      longText: long_name,
      shortText: short_name,
      types,
    }));
  }

  static async searchByText({ textQuery }) {
    const results = found(textQuery).map(({ place_id }) => new Place({ id: place_id }));
    await Promise.all(results.map((place) => place.fetchFields()));
    return { places: results };
  }
}

class Geocoder {
  async geocode({ location }, done) {
    const place = places.find(({ lat }) => lat === degrees(location.lat)) ?? places[1];
    const results = [details({ ...place, number: '1', postal: '098200' })];
    done?.(results, 'OK');
    return { results };
  }
}

export const maps = {
  Map: StreetMap,
  Marker,
  InfoWindow,
  Size,
  LatLng,
  Geocoder,
  event: { trigger: (map, name) => map.listeners[name]?.forEach((listener) => listener()) },
  places: { AutocompleteSuggestion, Place },
};
