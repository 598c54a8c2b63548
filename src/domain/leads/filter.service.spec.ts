import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EmptyGuid, FilterCategory } from '#core/constants/lead-codes';
import { UserType } from '#core/constants/user-codes';
import type { UserRecord } from '#core/models/user-record';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { FilterService } from './filter.service';

describe('FilterService', () => {
  let filters: FilterService;
  let service: HttpTestingController;
  const expectAgentList = () => service.expectOne(({ url }) => url.endsWith('AgentList'));
  const answer = (reply: object | null) => expectAgentList().flush(reply);
  const anna = { Id: 1, FullName: 'Anna' };
  const ben = { Id: 2, FullName: 'Ben' };

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    filters = TestBed.inject(FilterService);
    service = TestBed.inject(HttpTestingController);
  });
  afterEach(() => service.verify());

  it('sends one request for all callers of a list', async () => {
    const lists = [filters.allAgents(), filters.allAgents()];
    await Promise.resolve();
    answer({ AgentLists: [anna] });
    expect(await Promise.all([...lists, filters.allAgents()])).toEqual([[anna], [anna], [anna]]);
  });

  it.each([
    ['without its list', { Code: '1' }],
    ['with no list at all', { AgentLists: null }],
  ])('asks again after a reply %s', async (_, reply) => {
    const first = filters.allAgents();
    await Promise.resolve();
    answer(reply);
    expect(await first).toBeFalsy();
    const second = filters.allAgents();
    await Promise.resolve();
    answer({ AgentLists: [ben] });
    expect(await second).toEqual([ben]);
  });

  it('asks again after a failure, and reports it', async () => {
    const first = filters.allAgents();
    await Promise.resolve();
    expectAgentList().error(new ProgressEvent('error'));
    await expect(first).rejects.toBeTruthy();
    void filters.allAgents();
    await Promise.resolve();
    answer({ AgentLists: [] });
  });

  it('keeps no list of an organisation that the user has left', async () => {
    void filters.allAgents();
    await Promise.resolve();
    TestBed.inject(CacheService).clear();
    answer({ AgentLists: [anna] });
    const next = filters.allAgents();
    await Promise.resolve();
    answer({ AgentLists: [ben] });
    expect(await next).toEqual([ben]);
  });

  it('has no agents for a prospect', async () => {
    TestBed.inject(GlobalService).User = { UserType: UserType.Prospect } as UserRecord;
    expect(await filters.allAgents()).toBeUndefined();
  });

  it('builds a model without a list that failed, and asks for that one again', async () => {
    const sourcesAfter = async (Attribute: string) => {
      const model = filters.getFilterData([FilterCategory.SOURCE, FilterCategory.TASK]);
      const request = await vi.waitFor(() => service.expectOne(({ url }) => /Sources$/.test(url)));
      request.flush({ Source: [{ Id: 1, Value: 'Fair', Attribute }] });
      expect((await model).tasks).toHaveLength(2);
      return (await model).sources;
    };
    expect(await sourcesAfter('no JSON')).toBeUndefined();
    expect(await sourcesAfter('["AB", 7]')).toMatchObject([{ AttributeArray: ['ab', '7'] }]);
  });

  it.each([
    ['a team and the right', [anna, ben], true, [EmptyGuid, 1, 2]],
    ['a team without the right', [anna, ben], false, [1, 2]],
    ['one agent', [anna], true, [1]],
  ])('offers "Unassigned" by %s, and only in that model', async (_, agents, hasRight, ids) => {
    vi.spyOn(TestBed.inject(GlobalService), 'getUnassignedAccess').mockResolvedValue(hasRight);
    const model = filters.getFilterData([FilterCategory.SALES_REP, FilterCategory.UNASSIGNED]);
    (await vi.waitFor(expectAgentList)).flush({ AgentLists: agents });
    expect((await model).salesReps?.map(({ Id }) => Id)).toEqual(ids);
    expect(await filters.allAgents()).toEqual(agents);
  });

  it("carries ids into a dashboard's bar, and the bar's choices into a request", async () => {
    const items = filters.getFilterSalesReps();
    (await vi.waitFor(expectAgentList)).flush({ AgentLists: [anna, ben] });
    const [agents] = filters.copyFilters('SalesReps', ['2'], await items);
    expect(agents?.Values?.filter(({ Selected }) => Selected)).toMatchObject([{ Value: 'Ben' }]);
    expect(filters.getConvertedFilters({ SalesReps: [2] })).toEqual({ Agent: [2] });
  });
});
