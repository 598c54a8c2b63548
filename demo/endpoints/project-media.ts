import { signedIn } from '../contract/endpoint';
import { flag, id, optional } from '../contract/kinds';
import { idOf } from '../records/chance';
import type { Project } from '../records/project';
import { PICTURE_GROUPS, gallery } from '../records/project-pictures';

const fileId = ({ number }: Project, n: number) => idOf('file', number * 100 + n);

/** Pictures, films, tours, and what the project's page shows first. */
export function mediaOf(project: Project) {
  const films = project.number === 1 ? ['A morning at the harbour', 'How it is built'] : [];
  const tours = project.number === 1 ? ['Lobby', 'Show flat'] : [];
  const Thumbnail = `/media/facade/${project.face}.svg`;
  return {
    ListImages: gallery(project),
    ListVideos: films.map((Title, i) => ({
      Id: fileId(project, 60 + i),
      Title,
      Url: `/media/tour.webm?v=${i + 1}`,
      Thumbnail,
    })),
    ListVirtualTours: tours.map((Name, i) => ({
      Id: fileId(project, 70 + i),
      Name,
      Url: `/media/tour/${Name.toLowerCase().replace(' ', '-')}.html`,
      Thumbnail: '',
    })),
    MediaTypeOrder: [
      {
        Type: 'Image',
        Order: 1,
        GroupOrder: PICTURE_GROUPS.map((Name, i) => ({ Name, Order: i + 1 })),
      },
      { Type: 'Video', Order: 2 },
      { Type: 'Virtual Tour', Order: 3 },
    ],
    FeatureFile: filesOf(project).find((file) => file.IsFeature) ?? null,
    FeatureSitePlan:
      project.buildings.length && ![18, 19].includes(project.number)
        ? {
            Id: idOf('plan', project.number * 100 + 51),
            ImageUrl: `/media/site-plan/${project.number}.svg?t=${encodeURIComponent(project.name)}`,
          }
        : null,
  };
}

type FileRow = [title: string, group: string, description?: string, more?: Record<string, unknown>];

const BROCHURE: FileRow = [
  'E-brochure',
  'Brochures',
  'Homes, gardens and materials on 48 pages',
  { IsFeature: true },
];
const SHELF: FileRow[] = [
  BROCHURE,
  ['Floor plans', 'Brochures', 'All homes, drawn to scale'],
  ['Kitchens and baths', 'Brochures', 'Fittings and finishes'],
  ['', 'Brochures', 'A page without a title'],
  ['Price list', 'Sales', 'For sales people only', { RestrictShare: true }],
  ['Payment schedule', 'Sales'],
  ['Commission', 'Sales', 'Terms for agencies', { RestrictShare: true }],
  ['Reservation form', 'Sales'],
  ['Location map', 'Area', 'Schools, trains and shops'],
  ['Schools nearby', 'Area'],
  ['Bus routes', 'Area'],
  ['Fact sheet', 'Area', 'Everything on one page'],
];

/** The documents of a project: many in Harbour One, a brochure and a price list elsewhere. */
function filesOf(project: Project) {
  if (project.number === 8) return [];
  const rows = project.number === 1 ? SHELF : [BROCHURE, ['Price list', 'Sales'] as FileRow];
  return rows.map(([Title, Groups, Description = '', more], i) => ({
    Id: fileId(project, 80 + i),
    Title,
    Url: `/media/file/${project.number}-${i + 1}.pdf?t=${encodeURIComponent(`${project.name}: ${Title || 'Notes'}`)}`,
    Description,
    Groups,
    IsFeature: false,
    OrderNo: i + 1,
    RestrictShare: false,
    ...more,
  }));
}

const general = [
  ['Welcome pack', 'For new colleagues', true, 1],
  ['House rules', 'How we work with buyers', true, 2],
  ['Holiday calendar', 'Office hours this year', false, 3],
  ['Price guide', 'What homes cost in each district', false, 4],
  ['Loan checklist', 'What banks ask for', false, 4],
  ['Logo and colours', '', false, 5],
] as const;

function contact(name: string, mobile: string, face: string, commission: boolean) {
  const link = mobile.replace(/\s/g, '');
  return {
    LogoUrl: `/media/badge/${face}.svg?t=${name[0]}`,
    ContactImgUrl: '',
    ContactHtml: `<p><b>${name}</b><br>Sales gallery, open daily from 10 to 19</p><p><a href="tel:${link}">${mobile}</a></p>`,
    CommissionHtml: commission
      ? '<p>2 % of the price, paid 30 days after the agreement is stamped.</p>'
      : '',
  };
}

const about = { PropertyId: id, IsMarketplace: optional(flag) };

/** Pictures, papers and people of a project. */
export const projectMedia = {
  propertymedia: signedIn(about, ({ PropertyId }, { world, session }) => {
    const project = world.project(PropertyId, session);
    return project ? mediaOf(project) : { Code: '1', Message: 'There is no such project.' };
  }),
  getfiles: signedIn(about, ({ PropertyId }, { world, session }) => {
    const project = world.project(PropertyId, session);
    const files = project ? filesOf(project) : [];
    return { ListFiles: files.filter((file) => !session.prospect || !file.RestrictShare) };
  }),
  GetGeneralFiles: signedIn({}, (_, { session }) => ({
    GeneralFiles:
      session.organisation.code === 'AGENCY'
        ? general.map(([Title, Description, IsFeature, OrderNo], i) => ({
            Title,
            Description,
            Url: `/media/file/general-${i + 1}.pdf?t=${encodeURIComponent(Title)}`,
            IsFeature,
            OrderNo,
          }))
        : [],
  })),
  getContactInfo: signedIn(about, ({ PropertyId }, { world, session }) => {
    const project = world.project(PropertyId, session);
    if (!project || project.number === 8) return {};
    const name = `${project.name} sales`;
    const hasTerms = project.number === 1 && !session.prospect;
    const ContactInfo = contact(name, '+65 6100 2200', project.id, hasTerms);
    if (!project.listing) return { ContactInfo };
    const more = [
      contact('Weekend team', '+65 6100 2201', 'weekend', false),
      contact('Agency desk', '+65 6100 2202', 'agency', true),
    ];
    return {
      // For a listing that is one of the organisation's own projects, too.
      ContactInfo,
      ContactInfoMarketplace: [ContactInfo, ...(project.number === 503 ? more : [])],
    };
  }),
};
