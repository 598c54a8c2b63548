import { TestBed } from '@angular/core/testing';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import type { UserRecord } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { SecondFactorCheck } from './second-factor-check';

const { TWOFA_SETUP, TWOFA_OTP, TWOFA_OTP_EXPIRED } = ResponseCode;
const MINUTE = 60_000;

interface Case {
  when: string;
  code?: string;
  given?: boolean;
  owed?: string;
  /** Minutes since the last sync. */
  idle?: number;
  asks?: string;
}

it.each<Case>([
  { when: 'the service wants one', code: TWOFA_SETUP, given: true, idle: 5, asks: TWOFA_SETUP },
  { when: 'one is still owed', owed: TWOFA_OTP, idle: 5, asks: TWOFA_OTP },
  { when: 'none was ever wanted', idle: 99 },
  { when: 'the user was away too long', given: true, idle: 31, asks: TWOFA_OTP_EXPIRED },
  { when: 'the user was away for a while', given: true, idle: 29 },
  { when: 'nobody knows for how long', given: true, asks: TWOFA_OTP },
  { when: 'it was given while the service answered', code: TWOFA_OTP, given: true, idle: -1 },
])('asks for $asks when $when', async ({ code, given, owed, idle, asks }) => {
  const globals = TestBed.inject(GlobalService);
  await globals.ready;
  globals.User = { OrgName: 'SAFE' } as UserRecord;
  globals.orgSettings = { Interval2FA: 30 };
  globals.twoFactorConfig = { AccountName: 'Norvale:ann', AuthenticationManualCode: 'K1' };
  const now = Date.now();
  await globals.saveToDB(Stored.secondFactorGiven, given);
  await globals.saveToDB(Stored.loginCode, owed);
  await globals.saveToDB(Stored.lastActive, idle === undefined ? undefined : now - idle * MINUTE);
  const asked: string[] = [];
  TestBed.inject(AuthService)
    .onTwoFAEvent()
    .subscribe((wanted) => asked.push(wanted));

  await TestBed.inject(SecondFactorCheck).check(code, now);

  expect(asked).toEqual(asks ? [asks] : []);
  // A new start asks again until the factor is given.
  expect(await globals.getLoginCode()).toBe(asks);
});

it('asks no more once another tab has finished the set-up', async () => {
  const globals = TestBed.inject(GlobalService);
  await globals.ready;
  Object.assign(globals, { loginCode: TWOFA_SETUP, secondFactorGiven: false, twoFactorConfig: {} });
  await globals.saveToDB(Stored.secondFactorGiven, true);
  await TestBed.inject(SecondFactorCheck).check(ResponseCode.PASS, Date.now());
  expect(globals.owesSecondFactor).toBe(false);
});
