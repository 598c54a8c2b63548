import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import { Modals } from '#core/modals/modals';
import { TranslationService } from '#core/translation/translation.service';
import { WayOut } from './way-out';

it('opens the sign-in page, whatever fails or hangs on the way', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const navigateRoot = vi.fn(() => Promise.resolve(true));
  const auth = { logout: () => Promise.reject(new Error('store')), setLoginOrLogout: vi.fn() };
  const modals = [{ dismiss: () => Promise.resolve(true) }];
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: auth },
      {
        provide: TranslationService,
        useValue: { getLoginLocale: () => new Promise(() => undefined) },
      },
      { provide: Modals, useValue: { top: () => Promise.resolve(modals.pop()) } },
      { provide: NavController, useValue: { navigateRoot } },
    ],
  });
  const session = TestBed.inject(SessionNumber).current;

  const leaving = TestBed.inject(WayOut).signOut();
  await vi.advanceTimersByTimeAsync(5000);
  await leaving;
  vi.useRealTimers();

  expect(navigateRoot).toHaveBeenCalledWith('login', { replaceUrl: true });
  expect(auth.setLoginOrLogout).toHaveBeenCalledExactlyOnceWith(0);
  expect(modals).toEqual([]);
  expect(TestBed.inject(SessionNumber).isCurrent(session)).toBe(false);
});
