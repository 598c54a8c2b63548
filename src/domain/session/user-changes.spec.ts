import { TestBed } from '@angular/core/testing';
import { UserRole } from '#core/constants/user-codes';
import type { UserRecord } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { UserChanges } from './user-changes';

describe('UserChanges', () => {
  it('keeps the role in memory and out of the store', async () => {
    const globals = TestBed.inject(GlobalService);
    await globals.dbset(Stored.User, { OrgName: 'DEMO', Language: 0 } as UserRecord);
    globals.setRole(UserRole.MANAGER);
    await TestBed.inject(UserChanges).keep({ Language: 2 });
    expect(globals.User).toMatchObject({ Language: 2, Role: UserRole.MANAGER, IsManager: true });
    expect(await globals.dbget(Stored.User)).toEqual({ OrgName: 'DEMO', Language: 2 });
  });

  it('leaves what another tab has changed', async () => {
    const globals = TestBed.inject(GlobalService);
    const user = { OrgName: 'DEMO', Language: 0 } as UserRecord;
    await globals.dbset(Stored.User, user);
    await globals.saveToDB(Stored.User, { ...user, Language: 2 });
    await TestBed.inject(UserChanges).keep({ Password: 'new' });
    expect(await globals.dbget(Stored.User)).toMatchObject({ Language: 2, Password: 'new' });
  });
});
