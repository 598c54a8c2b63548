import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { NotificationService } from '#core/feedback/notification.service';
import { NewWindows } from '#core/platform/new-windows';
import { RefusedWindows } from './refused-windows';

it('offers a refused window once where none can be opened', async () => {
  const refused = new Subject<string>();
  const opens = vi.fn(() => false);
  const confirm = vi.fn(() => Promise.resolve(true));
  const showInfo = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NewWindows, useValue: { refused, opens } },
      { provide: NotificationService, useValue: { confirm, showInfo } },
    ],
  });
  TestBed.inject(RefusedWindows).subscribeToRefusals();
  for (const times of [1, 2]) {
    refused.next('https://pay.test/');
    await vi.waitFor(() => expect(showInfo).toHaveBeenCalledTimes(times));
  }
  expect(confirm).toHaveBeenCalledOnce();
  expect(opens).toHaveBeenCalledOnce();
});
