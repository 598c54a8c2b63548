import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { TwoFactorClick } from '#core/constants/user-codes';
import { ToastService } from '#core/feedback/toast.service';
import { MODAL_PAGES } from '#core/modals/modal-pages';
import { AppLauncher } from '#core/platform/app-launcher';
import { Clipboard } from '#core/platform/clipboard';
import { Device } from '#core/platform/device';
import { InAppBrowser } from '#core/platform/in-app-browser';
import { Orientation } from '#core/platform/orientation';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { UiUtilService } from './ui-util.service';

class TwoFactorPage {}

describe('UiUtilService', () => {
  const done = () => Promise.resolve();
  const device = { isNativeApp: false, isIOS: false, isAndroid: false, isTablet: false };
  const globals = {
    User: { Language: 0 },
    orgSettings: { DateTimeFormat: 'yyyy/MM/dd' },
    twoFactorConfig: {} as object | undefined,
    isOTPModalOpen: false,
  };
  const launcher = { launch: vi.fn(), openStorePage: vi.fn() };
  const clipboard = { copy: vi.fn() };
  const presentToast = vi.fn(done);
  const steps: string[] = [];
  const create = vi.fn(() => Promise.resolve({ present: done, onDidDismiss: done }));
  let utility: UiUtilService;

  beforeEach(() => {
    vi.clearAllMocks();
    steps.length = 0;
    Object.assign(device, { isNativeApp: false, isIOS: false, isAndroid: false, isTablet: false });
    Object.assign(globals, { User: { Language: 0 }, twoFactorConfig: {}, isOTPModalOpen: false });
    const step = (name: string) => () => Promise.resolve(void steps.push(name));
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useValue: device },
        { provide: GlobalService, useValue: globals },
        { provide: TranslationService, useValue: { translate: (key: string) => `${key} {0}` } },
        { provide: ToastService, useValue: { presentToast } },
        { provide: AppLauncher, useValue: launcher },
        { provide: Clipboard, useValue: clipboard },
        { provide: InAppBrowser, useValue: { open: (url: string) => step(url)() } },
        { provide: Orientation, useValue: { unlock: step('turn'), lockPortrait: step('lock') } },
        { provide: ModalController, useValue: { create } },
        { provide: MODAL_PAGES, useValue: { twoFactor: () => Promise.resolve(TwoFactorPage) } },
      ],
    });
    utility = TestBed.inject(UiUtilService);
  });

  it('writes amounts and days as the organisation does', () => {
    expect(utility.formatCurrency(1234.5)).toBe('S$1,234.5');
    expect(utility.currencyFormatter(1234.5, null, 'SGD')).toBe('SGD1,234.5');
    utility.setCultureInfo('en-MY', 'MYR');
    expect(utility.currencyFormatter(1234.5, null, null, 2)).toMatch(/^RM\s1,234\.50$/);
    utility.setCultureInfo('', undefined);
    expect(utility.cultureInfo).toEqual({ culture: 'en-SG', currency: 'SGD' });
    expect(utility.getDisplayDateFormat(new Date(2021, 2, 5))).toBe('Fri, 2021/03/05');
  });

  it('names priorities in the language of the user', () => {
    expect(utility.getPriorityText(0)).toBeNull();
    expect(utility.getPriorityText(2)).toBe('2nd lbl_Priority {0}');
    globals.User.Language = 2;
    expect(utility.getPriorityText(2)).toBe('lbl_UnitPriority 2');
  });

  it('lets web pages turn and locks the screen again', async () => {
    await utility.openPlaystore('app');
    expect(steps).toEqual(['turn', expect.stringMatching(/\?id=app$/), 'lock']);
  });

  it.each([
    ['Quay & Co:dana@b.sg', 'Quay & Co'],
    ['dana@b.sg', 'dana@b.sg'],
    [':dana@b.sg', 'Norvale'],
  ])('hands the key of %s to an authenticator app', async (accountName, issuer) => {
    Object.assign(device, { isNativeApp: true });
    launcher.launch.mockResolvedValue(true);
    await utility.twoFAModalEventCallback(TwoFactorClick.QRClick, { accountName, secret: 'K1' });
    expect(launcher.launch).toHaveBeenCalledOnce();
    const link = new URL(launcher.launch.mock.calls[0]![0]);
    expect(decodeURIComponent(link.pathname)).toContain(accountName);
    expect(Object.fromEntries(link.searchParams)).toEqual({ secret: 'K1', issuer });
    expect(presentToast).not.toHaveBeenCalled();
  });

  it('reports when no app takes a link, and whether a copy worked', async () => {
    Object.assign(device, { isNativeApp: true });
    launcher.launch.mockResolvedValue(false);
    await utility.openExternalApp('otpauth://totp/a');
    clipboard.copy.mockImplementationOnce(done).mockRejectedValueOnce(new Error('refused'));
    await utility.copyToClipboard('');
    await utility.copyToClipboard('a');
    await utility.copyToClipboard('b');
    expect(presentToast.mock.calls.flat()).toEqual([
      'lbl_NoAuthAppFound {0}',
      'mesg_ClipboardCopySuccess {0}',
      'mesg_ClipboardCopyFailure {0}',
    ]);
  });

  it('opens one two-factor modal at a time', async () => {
    const onClose = () => undefined;
    await Promise.all([utility.open2FASetupModal(onClose), utility.open2FAOTPModal(onClose, true)]);
    globals.isOTPModalOpen = true;
    await utility.open2FAOTPModal(onClose);
    Object.assign(globals, { isOTPModalOpen: false, twoFactorConfig: undefined });
    await utility.open2FASetupModal(onClose);
    expect(create).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ component: TwoFactorPage, cssClass: 'custom-modal-full' }),
    );
  });
});
