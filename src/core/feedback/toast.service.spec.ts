import { TestBed } from '@angular/core/testing';
import type { ToastOptions } from '@ionic/angular';
import { ToastController } from '@ionic/angular/toast-controller';
import { TranslationService } from '#core/translation/translation.service';
import { ToastService } from './toast.service';

it('shows each message of a reply when the last has gone', async () => {
  const shown: unknown[] = [];
  let close!: () => void;
  const create = ({ message }: ToastOptions) => {
    shown.push(message);
    const onDidDismiss = () => new Promise<void>((resolve) => (close = resolve));
    return Promise.resolve({ onDidDismiss, present: () => Promise.resolve() });
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ToastController, useValue: { create } },
      { provide: TranslationService, useValue: { translate: (key: string) => key } },
    ],
  });
  const CustomMessages = [{ Body: 'Saved' }, { Title: 'No text' }, { Body: 'Mail sent' }];
  const done = TestBed.inject(ToastService).showToastMessage({ CustomMessages }, 'Done');
  await vi.waitFor(() => expect(close).toBeDefined());
  expect(shown).toEqual(['Saved']);
  close();
  await done;
  const empty = [{ Title: '', Body: '' }];
  await TestBed.inject(ToastService).showToastMessage({ CustomMessages: empty }, 'Done');
  expect(shown).toEqual(['Saved', 'Mail sent', 'Done']);
});
