import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import { UserType } from '#core/constants/user-codes';
import type { UserRecord } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { authGuard } from './auth.guard';
import { loginGuard } from './login.guard';
import { marketplaceGuard } from './marketplace.guard';
import { pageRefreshGuard } from './page-refresh.guard';

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class AnyPage {}

interface Start {
  signedIn?: boolean | Error;
  state?: Partial<GlobalService>;
}

function startApp({ signedIn = true, state }: Start): Router {
  const isAuthenticated = () =>
    signedIn instanceof Error ? Promise.reject(signedIn) : Promise.resolve(signedIn);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isAuthenticated } },
      provideRouter([
        { path: 'login', component: AnyPage, canActivate: [loginGuard] },
        { path: 'profile', component: AnyPage, canActivate: [authGuard, pageRefreshGuard] },
        { path: 'marketplace', component: AnyPage, canActivate: [authGuard, marketplaceGuard] },
        { path: '**', component: AnyPage, canActivate: [authGuard] },
      ]),
    ],
  });
  Object.assign(TestBed.inject(GlobalService), state);
  return TestBed.inject(Router);
}

const prospect = { User: { UserType: UserType.Prospect } as UserRecord };
const broken = new Error('The store is closed.');

describe('guards', () => {
  it.each<Start & { asked: string; opens: string }>([
    { asked: '/default', opens: '/project-list' },
    {
      asked: '/default',
      opens: '/notifications',
      state: { orgSettings: { DefaultHomeScreen: 1 } },
    },
    {
      asked: '/default?a=1',
      opens: '/default?a=1',
      state: { orgSettings: { DefaultHomeScreen: 1 } },
    },
    { asked: '/files?a=1', opens: '/login?returnUrl=%2Ffiles%3Fa%3D1', signedIn: false },
    { asked: '/files', opens: '/files', signedIn: false, state: prospect },
    { asked: '/login', opens: '/login', state: prospect },
    { asked: '/login', opens: '/project-list' },
    { asked: '/files', opens: '/login?returnUrl=%2Ffiles', state: { accessToken: 'new' } },
    { asked: '/files', opens: '/login', signedIn: broken },
    { asked: '/marketplace', opens: '/project-list' },
    { asked: '/marketplace', opens: '/marketplace', state: { orgSettings: { SgCoBroke: true } } },
    { asked: '/profile', opens: '/settings' },
  ])('open $opens when the app starts at $asked ($state, $signedIn)', async (start) => {
    const router = startApp(start);
    await router.navigateByUrl(start.asked);
    expect(router.url).toBe(start.opens);
  });

  it('leave the present page in place when they refuse another', async () => {
    const router = startApp({});
    await router.navigateByUrl('/marketplace');
    await router.navigateByUrl('/files');
    expect(await router.navigateByUrl('/marketplace')).toBe(false);
    expect(await router.navigateByUrl('/profile')).toBe(true);
  });

  it('leave the present page in place when a sync asks for the second factor meanwhile', async () => {
    const router = startApp({});
    await router.navigateByUrl('/files');
    const setTwoFAEvent = vi.fn();
    const isAuthenticated = () => {
      TestBed.inject(GlobalService).loginCode = ResponseCode.TWOFA_OTP;
      return Promise.resolve(false);
    };
    Object.assign(TestBed.inject(AuthService), { isAuthenticated, setTwoFAEvent });
    expect(await router.navigateByUrl('/notifications')).toBe(false);
    expect([router.url, setTwoFAEvent.mock.calls]).toEqual(['/files', [[ResponseCode.TWOFA_OTP]]]);
  });
});
