import { TestBed } from '@angular/core/testing';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { GenericErrorMessage } from '#core/constants/response-code';
import { TranslationService } from '#core/translation/translation.service';
import { NotificationService } from './notification.service';

describe('NotificationService', () => {
  let shown: AlertOptions[];
  let close: () => void;
  let create: (options: AlertOptions) => Promise<unknown>;
  let notifications: NotificationService;

  beforeEach(() => {
    shown = [];
    create = (options) => {
      shown.push(options);
      const onDidDismiss = () => new Promise<void>((resolve) => (close = resolve));
      return Promise.resolve({ onDidDismiss, present: () => Promise.resolve() });
    };
    const alerts = { create: (options: AlertOptions) => create(options) };
    const translation = { translate: (key: string) => ({ lbl_Ok: 'OK' })[key] ?? key };
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertController, useValue: alerts },
        { provide: TranslationService, useValue: translation },
      ],
    });
    notifications = TestBed.inject(NotificationService);
  });

  it('shows one error at a time', async () => {
    await notifications.showError('first');
    await notifications.showMessage({ Message: 'dropped' });
    await notifications.showInfo('no error');
    close();
    await Promise.resolve();
    await notifications.showErrorWithTitle('', '');
    expect(shown.map(({ header, message }) => [header, message])).toEqual([
      ['Error', 'first'],
      ['Info', 'no error'],
      ['Error', GenericErrorMessage],
    ]);
  });

  it('shows errors again after one that could not be shown', async () => {
    const works = create;
    create = () => Promise.reject(new Error('no modal'));
    await expect(notifications.showError('lost')).rejects.toThrow('no modal');
    create = works;
    await notifications.showError('next');
    expect(shown).toHaveLength(1);
  });

  it.each([
    [{ Message: 'plain', CustomMessages: [] }, 'Error', 'plain'],
    [{ Message: 'plain', CustomMessages: [{ Title: 'Taken', Body: 'custom' }] }, 'Taken', 'custom'],
    [{ Message: 'plain', CustomMessages: [{ Title: '', Body: '' }] }, 'Error', 'plain'],
    [{}, 'Error', GenericErrorMessage],
  ])('shows the reply %j', async (reply, header, message) => {
    await notifications.showMessage(reply);
    expect(shown[0]).toMatchObject({ header, message });
  });

  it('closes after a handler whatever that returns', async () => {
    const onOk = vi.fn(() => false);
    await notifications.ConfirmAsync(null, 'Sure?', onOk);
    const [cancel, ok] = shown[0]!.buttons as AlertButton[];
    expect([cancel?.text, cancel?.role, ok?.text]).toEqual(['Cancel', 'cancel', 'OK']);
    expect(ok?.handler?.(undefined)).toBeUndefined();
    expect(onOk).toHaveBeenCalledOnce();
  });

  it.each([
    { answer: 'OK', agrees: true },
    { answer: 'Later', agrees: false },
    { answer: 'another way', agrees: false },
  ])('takes $answer as the answer $agrees to a question', async ({ answer, agrees }) => {
    const answered = notifications.confirm({ message: 'Sure?', cancel: 'Later' });
    await new Promise((resolve) => setTimeout(resolve)); // the alert is up
    const buttons = shown[0]!.buttons as AlertButton[];
    expect(buttons).toMatchObject([{ text: 'Later', role: 'cancel' }, { text: 'OK' }]);
    const tapped = buttons.find(({ text }) => text === answer);
    // A tap counts at once, not only when the alert has faded.
    if (tapped) void tapped.handler!(undefined);
    else close();
    expect(await answered).toBe(agrees);
  });
});
