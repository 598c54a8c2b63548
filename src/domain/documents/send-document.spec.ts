import { TestBed } from '@angular/core/testing';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { TranslationService } from '#core/translation/translation.service';
import { sendDocument } from './send-document';
import type { DocumentReply } from './slots';

it.each<[string, () => Promise<DocumentReply>, number]>([
  ['names the document', () => Promise.resolve({ Document: { Id: 'new' } }), 1],
  ['names none', () => Promise.resolve({ Code: '0', Message: 'Too large' }), 0],
  ['is lost', () => Promise.reject(new Error('no reply')), 1],
])('other screens learn of a document when the reply %s', async (_, request, times) => {
  const announce = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showError: vi.fn() } },
      { provide: ToastService, useValue: { presentToast: vi.fn() } },
      { provide: TranslationService, useValue: { translate: String } },
    ],
  });
  await TestBed.runInInjectionContext(() => sendDocument(request, vi.fn(), { announce }))();
  expect(announce).toHaveBeenCalledTimes(times);
});
