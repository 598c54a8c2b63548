import { TestBed } from '@angular/core/testing';
import { UserRole } from '#core/constants/user-codes';
import type { UserRecord } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { UserChanges } from './user-changes';

describe('UserChanges', () => {
  it('keeps the role in memory and out of the store', async () => {
    const globals = TestBed.inject(GlobalService);
    await globals.ready;
    globals.User = { OrgName: 'DEMO', Language: 0 } as UserRecord;
    globals.setRole(UserRole.MANAGER);
    await TestBed.inject(UserChanges).keep({ Language: 2 });
    expect(globals.User).toMatchObject({ Language: 2, Role: UserRole.MANAGER, IsManager: true });
    expect(await globals.dbget(Stored.User)).toEqual({ OrgName: 'DEMO', Language: 2 });
  });
});
