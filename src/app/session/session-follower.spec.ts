import { TestBed } from '@angular/core/testing';
import { firstValueFrom, Subject } from 'rxjs';
import type { UserRecord } from '#core/models/user-record';
import { SharedSession } from '#core/platform/shared-session';
import { GlobalService } from '#core/state/global.service';
import { WayOut } from '#domain/session/way-out';
import { SessionFollower } from './session-follower';

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

it('keeps the page of an ended session blank until another page has replaced it', async () => {
  const arrival = new Subject<void>();
  TestBed.configureTestingModule({
    providers: [{ provide: WayOut, useValue: { followOtherTab: () => firstValueFrom(arrival) } }],
  });
  TestBed.inject(GlobalService).User = { OrgName: 'DEMO' } as UserRecord;
  TestBed.inject(SessionFollower).followOtherTabs();
  TestBed.runInInjectionContext(() => new SharedSession()).take();

  const { style } = document.documentElement;
  for (let look = 0; look < 2; look++) {
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
    expect(style.opacity).toBe('0');
  }
  arrival.next();
  await settled();
  expect(style.opacity).toBe('');
});
