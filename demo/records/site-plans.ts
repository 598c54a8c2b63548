import { idOf } from './chance';
import type { Project } from './project';
import type { Unit } from './unit';

/** A picture of the site with units, links and media on it. */
export interface SitePlan {
  id: string;
  name: string;
  /** How the app draws it: "Siteplan", "Image", "Landed-Image" or any other word. */
  type: string;
  picture: string;
  units: Unit[];
  /** The plan that a tap on its link opens. */
  next?: string;
  /** Pictures, a film and a tour on the site. */
  spots: boolean;
  /** Without items there is only the picture. */
  blank?: true;
}

const HARBOUR = [
  { name: 'Ground', type: 'Siteplan' },
  { name: 'Aerial', type: 'Image' },
  { name: 'Villas', type: 'Landed-Image' },
  { name: 'Sketch', type: 'Sketch', blank: true as const },
  { name: 'Club house', type: 'Siteplan', empty: true },
];
const LOTS = 30;

/** The site plans of a project, the featured one first. */
export function sitePlansOf(project: Project, units: Unit[]): SitePlan[] {
  if (!units.length || [18, 19].includes(project.number)) return [];
  const rows = project.number === 1 ? HARBOUR : [{ name: 'Ground', type: 'Siteplan' }];
  const idAt = (i: number) => idOf('plan', project.number * 100 + 51 + (i % rows.length));
  const houses = units.filter((unit) => unit.type.letter === 'V');
  const lots = (houses.length ? houses : [...units].sort((a, b) => a.floor - b.floor)).slice(
    0,
    LOTS,
  );
  return rows.map((row, i) => ({
    id: idAt(i),
    name: row.name,
    type: row.type,
    picture: `/media/site-plan/${project.number + i * 10}.svg?t=${encodeURIComponent(row.name)}`,
    units: 'empty' in row || 'blank' in row ? [] : lots,
    ...(rows.length > 1 && { next: idAt(i + 1) }),
    spots: true,
    ...('blank' in row && { blank: true as const }),
  }));
}

/** The outline of the n-th lot on the picture's own pixels. */
function lotShape(i: number) {
  const column = i % 10;
  const x = 90 + column * 145;
  const y = 170 + Math.floor(i / 10) * 300;
  if (column === 9) return { Type: 'C', X: x + 55, Y: y + 80, Radius: 50 };
  if (column % 3 !== 2) return { Type: 'R', X: x, Y: y, Width: 110, Length: 160 };
  const corners = [
    [x, y],
    [x + 100, y + 12],
    [x + 112, y + 170],
    [x - 6, y + 158],
  ];
  return { Type: 'P', Points: corners.map(([X, Y]) => ({ X, Y })) };
}

const SPOTS = [
  ['1', ['/media/interior/club-pool.svg', '/media/interior/club-gym.svg']],
  ['2', ['/media/tour.webm']],
  ['3', ['/media/tour/lobby.html']],
] as const;

/** What lies on a site plan, in the order of drawing; null when there is only the picture. */
export function mapItems({ units, next, spots, blank }: SitePlan) {
  if (blank) return null;
  return [
    ...units.map((unit, i) => ({ Id: unit.id, Shapes: [lotShape(i)] })),
    ...(next
      ? [{ Link: { SPId: next }, Shapes: [{ Type: 'R', X: 700, Y: 1070, Width: 200, Length: 90 }] }]
      : []),
    {
      Color: '#9ccc65',
      Alpha: '80',
      Shapes: [{ Type: 'R', X: 110, Y: 1070, Width: 300, Length: 90 }],
    },
    ...(spots
      ? SPOTS.map(([PT, Url], i) => ({
          Spot: { PT, Url },
          Shapes: [{ Type: 'C', X: 1100 + i * 130, Y: 1115, Radius: 40 }],
        }))
      : []),
  ];
}
