import { calculatorOf } from '../records/calculators';
import { isoDay, moment, monthOf, quarterOf } from '../records/calendar';
import { perSquareFoot, priceLine } from '../records/market';
import type { Project } from '../records/project';
import { cheapest, unitCount } from '../records/project-figures';
import { cardPictures } from '../records/project-pictures';
import { regionOf } from '../records/project-filters';
import { ballotConfig, bookingRights, listingTags, reservationForm } from '../records/sales-rules';

/** Marks of the last change of a project's pictures and facts; the app sends them back. */
export const MARK = '7';

/** Sections that single projects hide, by number. */
const MENUS: Record<number, Record<string, boolean> | undefined> = {
  15: { HideSP: true, HideUnits: true, HideFP: true, HideFl: true, HideCont: true },
  18: { HideSP: true },
};

/** Fern Valley's, which is switched off. Elsewhere each unit brings its own. */
const PREVIEW_DISCOUNT = {
  Id: 'D6-1',
  Title: 'Preview',
  Quantum: 5,
  QuantumFormated: '5%',
  Type: 1,
  ApplyDefault: true,
};

const settings = (project: Project) => ({
  HomescreenIsFeatured: project.featured && !project.listing,
  ...(project.number !== 16 && { MenuSettings: MENUS[project.number] ?? {} }),
  EnableSitePlanExport: project.number === 1,
  AllowSetNotRelease: true,
  EnableHlpa: project.number === 1,
  EnableBallotSearchInBooking: project.number >= 5 && project.number <= 8,
  Discounts: project.number === 6 ? [PREVIEW_DISCOUNT] : [],
  UnitSortOptions: ['Unit', 'Price', 'Size'].map((Name, i) => ({
    Name,
    Field: String(i + 1),
    Order: 'ASC',
    IsDefault: i === 0,
  })),
  CalculatorSettings: calculatorOf(project),
});

/** The location of a project; unknown for Nowhere Nook. */
const place = ({ number, location, street, market }: Project) => ({
  Location: location,
  Region: regionOf(location),
  Country: market.country,
  StreetAddress: street,
  AddressDisplayLine1: street,
  AddressDisplayLine2: location,
  Latitude: location ? (1.3 + (((number - 1) * 37) % 50) / 1000).toFixed(4) : null,
  Longitude: location ? (103.85 + (((number - 1) * 53) % 90) / 1000).toFixed(4) : null,
  MapUrl: number === 14 ? '/media/site-plan/14.svg?t=How%20to%20find%20us' : null,
});

function prices(project: Project) {
  const { market, launch } = project;
  const from = cheapest(project);
  return {
    PriceFrom: from && priceLine(market, from.price),
    PsfFrom: from && `${perSquareFoot(market, from.price, from.area)} psf`,
    CurrencySymbol: market.symbol,
    CultureInfo: market.culture,
    CountryCurrencyCode: market.code,
    PriceIns: launch > 0 ? 'Prices before the launch are a guide.' : 'Prices exclude car parks.',
    UnitPriceJson: JSON.stringify([
      { Label: 'List price', CanBeTrans: true, FieldName: 'formatPrice' },
      { Label: 'Furnished price', CanBeTrans: true, FieldName: 'formatListPrice' },
    ]),
  };
}

const texts = ({ name, line, kind, location, developer }: Project) => ({
  KeyPointsPhone: `<ul><li>${line}</li><li>Large balconies</li><li>Five minutes to the train</li></ul>`,
  Description: `<p>${line}: ${name} brings bright homes with generous rooms${location && ` in ${location}`}.</p><p>Every kitchen has a window, and every home a place to sit outside.</p>`,
  Facilities: '<p>Pool, gym, play corner, a long table under the trees, parcel room.</p>',
  InfoCustomJson: JSON.stringify([
    { Label: 'Architect', Value: 'Studio Lark' },
    { Label: 'Builder', Value: 'Hammond & Daughters' },
    { Label: 'Home type', Value: kind },
  ]),
  WhatsappSharingText: `Have a look at ${name}: ${line.toLowerCase()}.`,
  Developer: developer,
});

/** What all forms of a project's record share. */
function facts(project: Project) {
  const { id, name, kind, tenure, launch, ready, listing, featured, face } = project;
  return {
    Id: id,
    Name: name,
    IsFeatured: featured,
    TrackPropertyId: project.standsFor ?? null,
    PropertyType: kind,
    Tenure: tenure,
    NumberOfUnits: unitCount(project),
    LaunchDateNewDT: isoDay(moment(launch)),
    LaunchDateDisplay: monthOf(moment(ready)), // screens call it the expected completion
    ReadyDateDisplay: quarterOf(moment(ready)),
    ...place(project),
    ...prices(project),
    ...texts(project),
    PromotionalHtml:
      listing && featured ? `<p><b>${project.line}</b><br>Show flat open daily</p>` : '',
    PromotionalLogo: listing && featured ? `/media/badge/${face}.svg?t=${name[0]}` : '',
    MediaUpdate: MARK,
    DataUpdate: MARK,
    BallotConfigJson: ballotConfig(project),
    ...bookingRights(project),
  };
}

/** A project as most replies carry it: four of its fields are JSON texts. */
export const rawProject = (project: Project) => ({
  ...facts(project),
  ListingTags: JSON.stringify(listingTags(project)),
  HomeScreenImagesList: JSON.stringify(cardPictures(project)),
  SettingJson: JSON.stringify([settings(project)]),
  ResFormJson: JSON.stringify(reservationForm(project)),
});

/** A project as the marketplace list carries it: the same fields, parsed. */
export const parsedProject = (project: Project) => ({
  ...facts(project),
  ListingTags: listingTags(project),
  HomeScreenImagesListObj: cardPictures(project),
  SettingJsonObj: [settings(project)],
  ResFormJsonObj: reservationForm(project),
});
