import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ShareKind } from '#core/constants/share-codes';
import { ToastService } from '#core/feedback/toast.service';
import { FileService } from '#core/files/file.service';
import type { DownloadProgress } from '#core/files/video-download';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { Device } from '#core/platform/device';
import { Viewport } from '#core/platform/viewport';
import { RestrictedFiles } from '#core/sharing/restricted-files';
import { Sharing } from '#core/sharing/sharing';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { MenuService } from '#shared/services/menu.service';
import { VideoSaving } from './video-saving';
import { ViewerMenu } from './viewer-menu';

describe("the viewer's menu on an iPhone", () => {
  const film: ViewerFile = { Title: 'Film', Url: '/film.mov?v=1.2', type: 'video' };
  const project = { projectId: 7, projectName: 'Harbour One' };
  const progress = new Subject<DownloadProgress>();
  const downloadMediaIOS = vi.fn();
  const isDownloadInProgress = vi.fn();
  const open = vi.fn();
  const presentToast = vi.fn();
  const tellRestricted = vi.fn();

  const choose = (value: ShareKind, file: ViewerFile, options: FileViewerOptions = project) => {
    open.mockResolvedValue({ value });
    return TestBed.inject(ViewerMenu).open(new Event('click'), file, options);
  };

  beforeEach(() => {
    vi.resetAllMocks();
    const files = { downloadMediaIOS, isDownloadInProgress, onDownloadProgress: () => progress };
    TestBed.configureTestingModule({
      providers: [
        { provide: Device, useValue: { isNativeApp: true, isIOS: true } },
        { provide: FileService, useValue: files },
        { provide: MenuService, useValue: { open } },
        { provide: ProjectService, useValue: {} },
        { provide: RestrictedFiles, useValue: { tell: tellRestricted } },
        { provide: Sharing, useValue: { options: () => [] } },
        { provide: ToastService, useValue: { presentToast } },
        { provide: TranslationService, useValue: { translate: () => '{percent}%' } },
        { provide: Viewport, useValue: { isDesktop: () => false } },
      ],
    });
  });

  it('saves one video at a time, and shows its progress', async () => {
    await choose(ShareKind.Download, film);
    const [, name, , , id] = downloadMediaIOS.mock.lastCall!;
    expect(name).toBe('Film.mov');
    isDownloadInProgress.mockReturnValue(true);
    await choose(ShareKind.Download, { ...film, Url: '/other.mov' });
    expect(downloadMediaIOS).toHaveBeenCalledOnce();
    expect(presentToast).toHaveBeenCalledOnce();

    const saving = TestBed.inject(VideoSaving);
    progress.next({ id, text: '40' });
    expect([film.Url, '/other.mov'].map((url) => saving.progressOf(url))).toEqual([
      '40%',
      undefined,
    ]);
    progress.next({ id, text: null });
    expect(saving.progressOf(film.Url)).toBeUndefined();
  });

  it.each([
    ['shares no restricted file', ShareKind.NativeSharing, project, 0, 1],
    ['saves a restricted file', ShareKind.Download, project, 1, 0],
    ['does nothing for no project', ShareKind.Download, { projectId: 7 }, 0, 0],
    ["saves a booking's document", ShareKind.Download, { docType: 'bookingDocument' }, 1, 0],
  ] as const)('%s', async (_, kind, options, downloads, warnings) => {
    await choose(kind, { ...film, RestrictShare: true }, options);
    expect(downloadMediaIOS).toHaveBeenCalledTimes(downloads);
    expect(tellRestricted).toHaveBeenCalledTimes(warnings);
  });
});
