import { idOf } from './chance';
import type { Project } from './project';

/** What a picture shows: a room, or a side of the house by its number. */
type View = [shows: string, title: string, group: string];

/** The order in which a project's card shows them. */
const VIEWS: View[] = [
  ['', '', 'Exterior'],
  ['living', 'Living room', 'Interior'],
  ['pool', 'Pool', 'Facilities'],
  ['2', 'From the garden', 'Exterior'],
  ['kitchen', 'Kitchen', 'Interior'],
  ['bedroom', 'Bedroom', 'Interior'],
  ['skyline', 'The skyline', 'Surroundings'],
  ['study', 'Study', 'Interior'],
  ['bathroom', 'Bathroom', 'Interior'],
  ['gym', 'Gym', 'Facilities'],
  ['3', 'From the park', 'Surroundings'],
];
const OUTSIDE = ['', '2', '3', 'skyline'];

/** The groups of a gallery in their order. */
export const PICTURE_GROUPS = ['Exterior', 'Interior', 'Facilities', 'Surroundings'];

const addressOf = (face: number, shows: string) =>
  `/media/${OUTSIDE.includes(shows) ? 'facade' : 'interior'}/${face}${shows && '-'}${shows}.svg`;

/** Addresses of the pictures on a project's card, the house first. */
export const cardPictures = ({ face, pictures }: Project): string[] =>
  VIEWS.slice(0, pictures).map(([shows]) => addressOf(face, shows));

/** The gallery: everything that there is of the projects shown first, the card's pictures of the others. */
export function gallery({ face, pictures, number, line, listing }: Project) {
  const whole = number <= 7 || listing;
  return VIEWS.slice(0, whole ? VIEWS.length : pictures).map(([shows, title, Group], i) => ({
    Id: idOf('file', number * 100 + i + 1),
    Title: title || line,
    Url: addressOf(face, shows),
    Group,
    MediaType: 'image',
  }));
}
