import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { UserType } from '../../core/constants/user-codes';
import type { UserRecord } from '../../core/models/user-record';
import { CacheService } from '../../core/state/cache.service';
import { GlobalService } from '../../core/state/global.service';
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

  it('asks once for all who want the list', async () => {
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

  it('asks again after a failure, and tells of it', async () => {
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
});
