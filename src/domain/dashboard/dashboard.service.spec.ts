import { TestBed } from '@angular/core/testing';
import { UserRole } from '#core/constants/user-codes';
import { HttpService } from '#core/http/http.service';
import { DashboardService } from './dashboard.service';

describe('DashboardService', () => {
  const postRequest = vi.fn();
  let service: DashboardService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: HttpService, useValue: { postRequest } }],
    });
    service = TestBed.inject(DashboardService);
  });

  it.each([
    [UserRole.MANAGER, 'FirstContactTimeManager'],
    [UserRole.SALES_REP, 'FirstContactTime'],
    [undefined, 'FirstContactTime'],
  ])('asks for the first contact time of role %s at %s', (role, endpoint) => {
    service.getAverageFirstContactTime({ Filter: {}, role });
    expect(postRequest).toHaveBeenLastCalledWith(endpoint, { Filter: {}, role });
  });

  it('repeats the made-up rows', () => {
    const rows = [service.getAverageLeadsCycleTime(4), service.getOnlineRate(4)];
    expect(rows.map((list) => list.length)).toEqual([25, 24]);
    expect(rows.map((list) => list.filter(({ best }) => best).length)).toEqual([1, 8]);
  });
});
