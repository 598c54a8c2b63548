import { TestBed } from '@angular/core/testing';
import { SortDirection } from '#core/constants/list-codes';
import { NotificationService } from '#core/feedback/notification.service';
import { splitFeatured } from '#domain/projects/lists/featured-split';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ListedMarketplace } from './listed-marketplace';

const project = (Id: number, Region: string, Name = ''): ProjectRecord => ({ Id, Region, Name });
const PropertyGroups = [
  {
    Key: 'Feature',
    PropertyList: ['South', 'West', 'North', 'South', 'North', 'North'].map((region, index) =>
      project(index + 1, region, 'Star'),
    ),
  },
  { Key: 'North', Title: 'North', PropertyList: [project(11, 'North', 'Yard')] },
  { Key: 'Empty', Title: 'Empty' },
  { Key: 'South', Title: 'South', PropertyList: [project(21, 'South', 'Hill')] },
];

describe('ListedMarketplace', () => {
  const loadMarketplace = vi.fn();
  const filterProjectList = vi.fn();
  const showError = vi.fn();
  let market: ListedMarketplace;

  beforeEach(() => {
    showError.mockReset();
    loadMarketplace.mockReset().mockResolvedValue(splitFeatured(PropertyGroups));
    filterProjectList.mockReset().mockResolvedValue({ Code: '0', PropertyIdResults: [3, 11, 5] });
    const service = {
      loadMarketplace,
      filterProjectList,
      clearMarketplaceProjects: vi.fn(),
    };
    TestBed.configureTestingModule({
      providers: [
        ListedMarketplace,
        { provide: ProjectService, useValue: service },
        { provide: NotificationService, useValue: { showError } },
      ],
    });
    market = TestBed.inject(ListedMarketplace);
  });

  const shown = (count = 99) =>
    market
      .firstGroups(count)
      .map(({ Title, total, PropertyList }) => [Title, total, PropertyList.map(({ Id }) => Id)]);

  it('lists the featured projects in their regions as well', async () => {
    await market.load();
    expect(market.featureProjects().map(({ Id }) => Id)).toEqual([1, 2, 3, 4, 5]);
    expect(shown()).toEqual([
      ['North', 4, [11, 3, 5, 6]],
      ['South', 3, [21, 1, 4]],
    ]);
    expect(shown(5)).toEqual([
      ['North', 4, [11, 3, 5, 6]],
      ['South', 3, [21]],
    ]);
  });

  it('says that there are no projects only when the service has said so', async () => {
    loadMarketplace.mockRejectedValue(new Error('no network'));
    await market.load();
    expect(showError).toHaveBeenCalledOnce();
    expect([market.failed(), market.zeroStateData()]).toEqual([true, undefined]);

    loadMarketplace.mockResolvedValue(splitFeatured([]));
    await market.load();
    expect(market.zeroStateData()).toBeDefined();
  });

  it('filters and sorts what it has, and lists nothing under a filter that fails', async () => {
    await market.load();
    market.currentSortSelected.set({ Name: '', Field: 3, Order: SortDirection.ASCENDING });
    await market.load({ Location: [1] });
    expect(shown()).toEqual([['North', 3, [3, 5, 11]]]);

    filterProjectList.mockRejectedValue(new Error('no network'));
    await market.load({ Location: [2] });
    expect(showError).toHaveBeenCalledExactlyOnceWith('Error when filter project');
    expect([shown(), market.failed(), market.zeroStateData()]).toEqual([[], true, undefined]);
    await market.load();
    expect(market.flatArray()).toHaveLength(7);
    expect(loadMarketplace).toHaveBeenCalledOnce();
  });
});
