import type { ProjectMedia } from '#core/models/project-media';
import { mediaGroups, mediaSlides } from './media-slides';

const file = (Url: string, Group?: string) => ({ Url, Title: Url, Group });
const media: ProjectMedia = {
  ListImages: [file('pool', 'Facilities'), file('street'), file('b', 'House'), file('a', 'House')],
  ListVideos: [file('film')],
  ListVirtualTours: [file('tour')],
};
const paths = (project: ProjectMedia) => mediaSlides(project).map(({ path }) => path);

describe('mediaSlides', () => {
  it.each<[string, ProjectMedia['MediaTypeOrder'], string[]]>([
    ['as listed', [], ['pool', 'street', 'b', 'a', 'film', 'tour']],
    [
      'only the kinds that are named, films first',
      [
        { Type: 'Image', Order: 2 },
        { Type: 'Video', Order: 1 },
      ],
      ['film', 'pool', 'street', 'b', 'a'],
    ],
    [
      'pictures by the order of their groups, then by title',
      [{ Type: 'Image', Order: 1, GroupOrder: [{ Name: 'House', Order: 1 }] }],
      ['a', 'b', 'pool', 'street'],
    ],
  ])('%s', (_, MediaTypeOrder, expected) => {
    expect(paths({ ...media, MediaTypeOrder })).toEqual(expected);
  });

  it('belong to the tab of their group', () => {
    const tabs = mediaGroups(media).map(({ Title }) => Title);
    for (const { group } of mediaSlides(media)) expect(tabs).toContain(group);
  });
});
