import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { GenericErrorMessage } from '#core/constants/response-code';
import { Network } from '#core/platform/network';
import { ErrorLog } from './error-log';
import { GlobalErrorHandler } from './global-error-handler';
import { LoadingService } from './loading.service';
import { NotificationService } from './notification.service';

const url = 'https://norvale.test/api/';
const refused = (endpoint: string, status: number) =>
  new HttpErrorResponse({ url: url + endpoint, status, statusText: 'Down' });

describe('GlobalErrorHandler', () => {
  const told = vi.fn<(message: string) => Promise<void>>(() => Promise.resolve());
  const log = vi.fn();
  const hideLoading = vi.fn(() => Promise.resolve());

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: LoadingService, useValue: { hideLoading } },
        {
          provide: NotificationService,
          useValue: { showError: told, showGenericError: () => told(GenericErrorMessage) },
        },
        { provide: Network, useValue: { online: () => true } },
        { provide: ErrorLog, useValue: { write: log } },
      ],
    });
  });

  it.each([
    ['an error of the app', new Error('boom'), GenericErrorMessage],
    ['a rejected promise', { rejection: refused('AddLeads', 0) }, GenericErrorMessage],
    ['a refused request', refused('doc?password=token', 500), GenericErrorMessage],
    ['a rejection without reason', undefined, GenericErrorMessage],
  ])('reports %s to the user', (_, error, message) => {
    TestBed.inject(GlobalErrorHandler).handleError(error);
    expect(told).toHaveBeenCalledExactlyOnceWith(message);
    expect(hideLoading).toHaveBeenCalledOnce();
  });

  it.each([
    ["Cannot read property 'getPage' of null"],
    ["Uncaught: Cannot read properties of undefined (reading 'transform')"],
  ])('ignores "%s"', (message) => {
    TestBed.inject(GlobalErrorHandler).handleError(new TypeError(message));
    expect(told).not.toHaveBeenCalled();
    expect(log).not.toHaveBeenCalled();
    expect(hideLoading).toHaveBeenCalledOnce();
  });

  it('leaves loader and user alone when the browser reports something without an error', () => {
    const cause = new ErrorEvent('error', { message: 'Script error.' });
    TestBed.inject(GlobalErrorHandler).handleError(new Error('Script error.', { cause }));
    expect(told).not.toHaveBeenCalled();
    expect(hideLoading).not.toHaveBeenCalled();
  });

  it('is silent about the unread poll', () => {
    TestBed.inject(GlobalErrorHandler).handleError(refused('UnreadAnnouncementCount', 0));
    expect(told).not.toHaveBeenCalled();
  });
});
