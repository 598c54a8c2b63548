import { Dice, dice, times } from './dice';
import { FLOORS, PlanPaper, WALL } from './plan-paper';
import { FONT, INK, box, escape, picture } from './shapes';

const [WIDTH, HEIGHT] = [900, 700];
const HALL = 1.15;
const BALCONY = 1.6;

/**
 * A home in metres: the living room with the kitchen on one side, beside it columns of a bedroom
 * above and a bathroom below, with the hall between them.
 */
interface Home {
  readonly bedrooms: number;
  readonly living: number;
  /** Depth of the bedrooms. */
  readonly deep: number;
  /** Depth of the kitchen and the bathrooms. */
  readonly back: number;
  readonly columns: readonly number[];
  readonly width: number;
  readonly height: number;
}

/** The plan of a home with up to five bedrooms, drawn as an architect would, 900 x 700. */
export function floorPlan(seed: number, name: string, bedrooms: number): string {
  const d = dice(seed * 17 + 9);
  const home = layOut(d, Math.min(5, Math.max(0, Math.round(bedrooms))));
  const scale = Math.min(820 / home.width, 510 / (home.height + BALCONY));
  const left = (WIDTH - home.width * scale) / 2;
  const top = 90 + (510 - (home.height - BALCONY) * scale) / 2;
  const paper = new PlanPaper(scale, left, top, home.width, d.chance(0.5));
  paper.area(-WALL, -WALL, home.width + 2 * WALL, home.height + 2 * WALL, INK);
  drawBalcony(paper, home);
  drawLiving(paper, home);
  drawColumns(paper, home);
  labelLiving(paper, home);
  const title = `<text x="40" y="58" ${FONT} font-size="30" font-weight="600" fill="${INK}">${escape(name)}</text>`;
  return picture(
    WIDTH,
    HEIGHT,
    `Floor plan ${name}`,
    box(0, 0, WIDTH, HEIGHT, '#fff') + title + paper.draw(),
  );
}

function layOut(d: Dice, bedrooms: number): Home {
  const large = bedrooms > 3; // the last bedroom then lies beside the kitchen, in place of a bathroom
  const count = Math.max(1, large ? bedrooms - 1 : bedrooms);
  const columns = times(count, (i) =>
    i === count - 1 ? d.between(3.4, 3.9) : d.between(2.8, 3.2),
  );
  const [living, deep] = [d.between(3.7, 4.5), d.between(3.5, 4.1)];
  const back = large ? 3.1 : d.between(2.1, 2.5);
  const width = columns.reduce((sum, w) => sum + w, living);
  return { bedrooms, living, deep, back, columns, width, height: deep + HALL + back };
}

function drawBalcony(paper: PlanPaper, { living }: Home): void {
  paper.area(0.2, -BALCONY, living - 0.4, BALCONY, FLOORS.out, ` stroke="${INK}" stroke-width="3"`);
  paper.thing(0.5, -1.2, 0.55, 0.55);
  paper.thing(1.5, -1.2, 0.55, 0.55);
  paper.ring(1.27, -0.42, 0.2);
}

function drawLiving(paper: PlanPaper, { living, deep, height }: Home): void {
  paper.area(0, 0, living - WALL / 2, height, FLOORS.wood);
  paper.window(0.5, 0, living - 1);
  paper.thing(0.2, 0.8, 0.85, 2.1, 0.14); // sofa
  paper.thing(0.2, 0.8, 0.3, 2.1, 0.1);
  paper.thing(1.5, 1.45, 0.6, 0.95, 0.08);
  paper.thing(living - 0.5, 0.9, 0.3, 1.9, 0.02);
  paper.thing(1.1, deep - 0.1, 1.5, 0.8, 0.05); // dining table
  for (const x of [1.3, 1.9]) {
    paper.thing(x, deep - 0.5, 0.42, 0.34, 0.08);
    paper.thing(x, deep + 0.76, 0.42, 0.34, 0.08);
  }
  paper.thing(0.08, height - 0.68, living - 1.5, 0.6, 0.02); // kitchen
  paper.thing(0.08, height - 1.7, 0.6, 1.04, 0.02);
  paper.ring(1, height - 0.38, 0.12);
  paper.ring(1.32, height - 0.38, 0.12);
  paper.thing(living - 2.1, height - 0.55, 0.5, 0.34, 0.06);
  paper.area(living - 1.15, height - WALL, 0.9, WALL * 2.2, '#fff'); // front door
}

function labelLiving(paper: PlanPaper, { living, height }: Home): void {
  paper.label(living * 0.62, 0.5, 'Living');
  paper.label(living * 0.6, height - 1.2, 'Kitchen');
}

function drawColumns(paper: PlanPaper, home: Home): void {
  const { bedrooms, columns, deep, back } = home;
  let x = home.living;
  columns.forEach((w, i) => {
    const last = i === columns.length - 1;
    if (bedrooms === 0) drawSleepingCorner(paper, x, w, deep);
    else if (last && bedrooms > 1) drawMasterBedroom(paper, x, w, deep);
    else
      drawBedroom(paper, x, w, deep, bedrooms === 1 ? 'Bedroom' : `Bedroom ${columns.length - i}`);
    if (i === 0 && bedrooms > columns.length && bedrooms > 1)
      drawBackBedroom(paper, x, w, deep + HALL, back, `Bedroom ${bedrooms}`);
    else drawBathroom(paper, x, w, deep + HALL, back);
    x += w;
  });
}

/** The hall below a bedroom; it joins the living room or the column before. */
function drawHall(paper: PlanPaper, x: number, w: number, deep: number): void {
  paper.area(x - WALL, deep + WALL / 2, w + WALL / 2, HALL - WALL, FLOORS.wood);
}

function drawBedroom(paper: PlanPaper, x: number, w: number, deep: number, name: string): void {
  paper.room(x, 0, w, deep, FLOORS.soft);
  paper.window(x + 0.6, 0, w - 1.2);
  paper.bed(x + w / 2 - 0.7, 0.45, 1.4);
  paper.thing(x + 0.12, deep - 0.72, w - 1.25, 0.58, 0.02);
  paper.label(x + w / 2, 1.72, name);
  drawHall(paper, x, w, deep);
  paper.door(x + w - 1, deep, 'up');
}

/** The largest bedroom, at the end of the hall. */
function drawMasterBedroom(paper: PlanPaper, x: number, w: number, deep: number): void {
  const high = deep + HALL;
  paper.room(x, 0, w, high, FLOORS.soft);
  paper.window(x + 0.6, 0, w - 1.2);
  paper.bed(x + w / 2 - 0.85, 0.45, 1.7);
  paper.thing(x + w - 0.7, 2.75, 0.58, high - 2.87, 0.02);
  paper.label(x + w / 2, 1.72, 'Bedroom 1');
  paper.area(x - WALL, deep + 0.18, WALL * 2, 0.8, FLOORS.soft);
}

/** A studio's bed stands in the living room itself. */
function drawSleepingCorner(paper: PlanPaper, x: number, w: number, deep: number): void {
  paper.area(x - WALL, 0, w + WALL, deep + HALL - WALL / 2, FLOORS.wood);
  paper.window(x + 0.6, 0, w - 1.2);
  paper.bed(x + w / 2 - 0.7, 0.45, 1.4);
  paper.thing(x + w - 0.7, 2.75, 0.58, deep + HALL - 2.87, 0.02);
  paper.label(x + w / 2, 1.72, 'Sleeping');
}

function drawBackBedroom(
  paper: PlanPaper,
  x: number,
  w: number,
  top: number,
  back: number,
  name: string,
): void {
  paper.room(x, top, w, back, FLOORS.soft);
  paper.window(x + 0.6, top + back, w - 1.2);
  paper.bed(x + w - 1.6, top + 0.2, 1.4);
  paper.label(x + w / 2, top + 2.52, name);
  paper.door(x + 0.2, top, 'down');
}

function drawBathroom(paper: PlanPaper, x: number, w: number, top: number, back: number): void {
  paper.room(x, top, w, back, FLOORS.wet);
  paper.bathroom(x + WALL, top + WALL / 2, w - WALL * 2, back - WALL);
  paper.label(x + w / 2 - 0.2, top + back / 2 + 0.1, 'Bath');
  paper.door(x + 0.9, top, 'down', 0.7);
}
