import type { ViewerFile } from '#core/models/viewer-file';
import { galleryOf, groupFiles } from './gallery';

const file = (Title: string, Group?: string): ViewerFile => ({ Title, Group, Url: Title });

describe('gallery', () => {
  it('orders groups as given, then by name, with "Others" last', () => {
    const files = [file('4', 'B'), file('2'), file('1'), file('3', 'C'), file('5', 'A')];
    const order = ['Others', 'B', 'A'].map((Name, at) => ({ Name, Order: at && 2 }));
    const groups = groupFiles(files, 'img', order);
    expect(groups.map(({ Title }) => Title)).toEqual(['A', 'B', 'C', 'Others']);
    expect(groups[3]?.List.map(({ Title, Group }) => [Title, Group])).toEqual([
      ['1', 'Others'],
      ['2', 'Others'],
    ]);
    expect(files[1]?.Group).toBeUndefined();
  });

  it('shows the kinds of media in the order of the project', () => {
    const gallery = galleryOf({
      ListImages: [file('a', 'Pool'), file('b', 'Pool')],
      ListVideos: [file('c')],
      ListVirtualTours: [],
      MediaTypeOrder: [
        { Type: 'Image', Order: 2 },
        { Type: 'Video', Order: 1 },
      ],
    });
    expect(gallery.anchorLinkData).toEqual([
      { elementId: 'video0', text: 'Videos', count: 1, selected: true },
      { elementId: 'img1', text: 'Pool', count: 2, selected: false },
    ]);
    expect(gallery.collectiveFiles.map(({ type }) => type)).toEqual(['video', 'img', 'img']);
  });

  it('is empty for a project without media', () => {
    expect(galleryOf({})).toEqual({ categorizedData: [], anchorLinkData: [], collectiveFiles: [] });
  });
});
