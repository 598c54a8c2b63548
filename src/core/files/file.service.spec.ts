import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { HttpService } from '#core/http/http.service';
import { PageNavigator } from '#core/navigation/page-navigator';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { BackgroundDownloader, type DownloaderEvent } from '#core/platform/background-downloader';
import { Device } from '#core/platform/device';
import { DeviceFiles } from '#core/platform/device-files';
import { DocumentOpener } from '#core/platform/document-opener';
import { DownloadManager } from '#core/platform/download-manager';
import { LinkOpener } from '#core/platform/link-opener';
import { PhotoAlbum } from '#core/platform/photo-album';
import { Sharing } from '#core/sharing/sharing';
import { FileService } from './file.service';

const BASE = 'https://docs.example/view?org=a&username=b&password=c';

/** What the simulated device can't do. */
interface Trouble {
  noAccess?: boolean;
  noNetwork?: boolean;
  noAlbum?: boolean;
}

/** A device that logs, in order, what happens on it and what the user is told. */
function simulate(kind: 'ios' | 'android' | 'browser', trouble: Trouble = {}) {
  const log: string[] = [];
  const events = new Subject<DownloaderEvent>();
  const note = (text: string, fails = false) => {
    log.push(text);
    return fails ? Promise.reject(new Error(text)) : Promise.resolve();
  };
  const fakes = new Map<unknown, unknown>([
    [
      Device,
      { isNativeApp: kind !== 'browser', isIOS: kind === 'ios', isAndroid: kind === 'android' },
    ],
    [
      LoadingService,
      { during: (task: Promise<unknown>) => task.finally(() => log.push('loader ends')) },
    ],
    [
      ToastService,
      {
        presentToast: (text: string) => note(`"${text}"`),
        presentErrorOrGenericMessage: () => note('"sorry"'),
      },
    ],
    [
      DeviceFiles,
      {
        folderExists: () => Promise.resolve(true),
        makeFolder: () => Promise.resolve(true),
        remove: (path: string) => note(`remove ${path}`),
        download: async (_: string, __: string, path: string) => {
          await note(`fetch ${path}`, trouble.noNetwork);
          return { name: path.split('/').pop(), path: `file:///${path}` };
        },
      },
    ],
    [
      PhotoAlbum,
      {
        requestAccess: () => Promise.resolve(!trouble.noAccess),
        saveImage: (path: string) => note(`image ${path}`, trouble.noAlbum),
        saveVideo: (path: string) => note(`video ${path}`, trouble.noAlbum),
      },
    ],
    [
      DownloadManager,
      {
        download: async (_: string, path: string) => {
          await note(`manager ${path}`, trouble.noNetwork);
          return `file:///${path}`;
        },
      },
    ],
    [
      BackgroundDownloader,
      { events, start: (url: string) => note(`background ${url}`, trouble.noNetwork) },
    ],
    [DocumentOpener, { open: (path: string) => note(`open ${path}`) }],
    [LinkOpener, { handOver: (url: string) => note(`window ${url}`) }],
    [Sharing, { openSheet: (text = '-', file = '-') => note(`share ${text} ${file}`) }],
    [OrganisationTexts, { documentLinkBase: () => BASE }],
    [
      PageNavigator,
      {
        open: (_: unknown, { files: [file] }: { files: { type: string; Url: string }[] }) =>
          note(`view ${file!.type} ${file!.Url}`),
      },
    ],
    [HttpService, {}],
  ]);
  TestBed.configureTestingModule({
    providers: [...fakes].map(([provide, useValue]) => ({ provide, useValue })),
  });
  const service = TestBed.inject(FileService);
  service.setupFileTransfer();
  return { service, log, events };
}

const settle = () => new Promise((resolve) => setTimeout(resolve));

describe('FileService on Android', () => {
  it('brings a picture to the album, and opens a document', async () => {
    const { service, log } = simulate('android');
    await service.downloadMediaAndroid('u', 'Site Plan (A).jpg', 'img', 'generalDocument');
    await service.downloadMediaAndroid('u', 'Prices.pdf', 'pdf', 'bookingDocument');
    expect(log).toEqual([
      'manager generalDocument/SitePlanA.jpg',
      'image file:///generalDocument/SitePlanA.jpg',
      '"File has been downloaded"',
      'manager bookingDocument/Prices.pdf',
      '"File has been downloaded"',
      'open file:///bookingDocument/Prices.pdf',
    ]);
  });

  it('shares a picture as a file and a video as a text', async () => {
    const { service, log } = simulate('android');
    await service.downloadMediaAndroid('u', 'a.jpg', 'img', 'generalDocument', true, 'text');
    await service.downloadMediaAndroid('u', 'a.mp4', 'video', 'generalDocument', true, 'text');
    expect(log).toEqual([
      'fetch generalDocument/a.jpg',
      'loader ends',
      'share a.jpg file:///generalDocument/a.jpg',
      'share text -',
    ]);
  });

  it('says so when a download fails', async () => {
    const { service, log } = simulate('android', { noNetwork: true });
    await service.downloadMediaAndroid('u', 'a.jpg', 'img', 'generalDocument');
    expect(log.slice(1)).toEqual(['"Error when downloading the file"']);
    expect(await service.downloadFile('a.docx', 'bookingDocument', 'u')).toBeNull();
    expect(log.at(-1)).toBe('"Error when downloading the file"');
  });
});

describe('FileService on iOS', () => {
  const video = (service: FileService, id: number) =>
    service.downloadMediaIOS('u', 'tour.mp4', 'video', 'generalDocument', id);

  it('copies a picture to the album', async () => {
    const { service, log } = simulate('ios');
    await service.downloadMediaIOS('u', 'Site Plan (A).jpg', 'img', 'generalDocument');
    expect(log).toEqual([
      'fetch SitePlanA.jpg',
      'loader ends',
      'image file:///SitePlanA.jpg',
      '"File has been downloaded"',
    ]);
  });

  it('says why nothing is saved without access to the photos', async () => {
    const { service, log } = simulate('ios', { noAccess: true });
    expect(await video(service, 12345)).toBeNull();
    expect(log).toEqual([
      '"Error when downloading the file"',
      '"Please provide permission to access photos"',
    ]);
    expect(service.isDownloadInProgress()).toBe(false);
  });

  it('downloads one video at a time and reports it to the end', async () => {
    const { service, log, events } = simulate('ios');
    const progress: unknown[] = [];
    service.onDownloadProgress().subscribe((report) => progress.push(report));
    await video(service, 12345);
    await video(service, 54321);
    expect(log).toEqual(['background u', '"Please wait for the previous download to complete"']);
    expect(service.downloadId).toBe(12345);

    events.next({ kind: 'progress', text: '40' });
    events.next({ kind: 'finished', path: 'file:///tour.mp4' });
    await settle();
    expect(log.slice(2)).toEqual([
      'video file:///tour.mp4',
      '"File has been downloaded"',
      'remove file:///tour.mp4',
    ]);
    expect(progress).toEqual([
      { id: 12345, text: '40' },
      { id: 12345, text: null },
    ]);
    expect(service.downloadId).toBe(0);
  });

  it.each<DownloaderEvent>([{ kind: 'failed' }, { kind: 'finished' }])(
    'is free for the next video after a bad end: %o',
    async (end) => {
      const { service, log, events } = simulate('ios');
      await video(service, 12345);
      events.next(end);
      await settle();
      expect(log.at(-1)).toBe('"sorry"');
      expect(service.isDownloadInProgress()).toBe(false);
    },
  );

  it('is free for the next video when the download cannot start', async () => {
    const { service, log } = simulate('ios', { noNetwork: true });
    await video(service, 12345);
    expect(log.at(-1)).toBe('"sorry"');
    expect(service.isDownloadInProgress()).toBe(false);
  });
});

describe('Uploaded documents', () => {
  const slot = {
    Title: 'Deposit',
    DefaultDocId: '7',
    DocType: 'jpg',
    Url: 'https://docs.example/7',
  };

  it('have a link of their own, but for a PDF', () => {
    const { service } = simulate('browser');
    expect(service.getFileConfigUrl({ ...slot, DocType: 'pdf' })).toBeNull();
    expect(service.getFileConfigUrl(slot, 1)).toBe(`${BASE}&fileName=7.jpg&documentType=1`);
    expect(service.getFileConfigUrl(slot, 1, true)).toMatch(/&documentType=1&random=\d+$/);
  });

  it.each([
    ['browser', 'pdf', ['view pdf https://docs.example/7']],
    ['android', 'png', ['view img https://docs.example/7']],
    ['browser', 'docx', ['window https://docs.example/7']],
    [
      'android',
      'docx',
      [
        'fetch bookingDocument/Deposit.docx',
        'loader ends',
        'open file:///bookingDocument/Deposit.docx',
        '"File has been downloaded"',
      ],
    ],
  ] as const)('open by their type: %s, %s', async (kind, DocType, expected) => {
    const { service, log } = simulate(kind);
    await service.viewUploadedFile({ ...slot, DocType }, 'bookingDocument');
    expect(log).toEqual(expected);
  });

  it('are not called downloaded when the album refuses them', async () => {
    const { service, log } = simulate('android', { noAlbum: true });
    await service.viewUploadedFile({ ...slot, DocType: 'mp4' }, 'bookingDocument');
    expect(log.slice(-2)).toEqual([
      'video file:///bookingDocument/Deposit.mp4',
      '"Unable to download the file"',
    ]);
  });
});
