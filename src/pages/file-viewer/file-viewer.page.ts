import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  Injector,
  input,
  linkedSignal,
  type OnInit,
  runInInjectionContext,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import type { FileViewerOptions, ViewerFile } from '#core/models/viewer-file';
import { fileViewerLink } from '#core/navigation/links';
import { Device } from '#core/platform/device';
import { Orientation } from '#core/platform/orientation';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from '#core/sharing/external-apps';
import { captionOf } from '#domain/projects/sharing/share-text';
import { addBreadcrumb, drawsOwnBreadcrumbs } from '#shared/page/breadcrumbs';
import { fullScreen } from '#shared/page/full-screen';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { isCovered, whileShown } from '#shared/page/while-shown';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { ViewerMenu } from './menu/viewer-menu';
import { PdfDocumentComponent } from './pdf/pdf-document.component';
import { ShownBefore } from './shown-before';
import { FileSlidesComponent } from './slides/file-slides.component';
import { ThumbnailStripComponent } from './thumbnail-strip/thumbnail-strip.component';
import { nearestSlide } from './viewer-groups';

/** Shows pictures, videos, tours or one PDF over the whole screen, as a page or as a modal. */
@Component({
  selector: 'app-file-viewer',
  imports: [PAGE_FRAME, FileSlidesComponent, PdfDocumentComponent, ThumbnailStripComponent],
  templateUrl: './file-viewer.page.html',
  styleUrl: './file-viewer.page.scss',
  host: {
    '[class.bare]': 'toggleFullScreen()',
    '(document:keydown)': 'followKey($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileViewerPage implements OnInit {
  /** What a modal shows; a page gets it by its link. */
  readonly files = input<readonly ViewerFile[]>();
  readonly options = input<FileViewerOptions>();
  readonly viewAsModal = input(false);

  private readonly injector = inject(Injector);
  private readonly page = inject(DestroyRef);
  private readonly menu = inject(ViewerMenu);
  private readonly device = inject(Device);
  private readonly apps = inject(ExternalApps);
  private readonly orientation = inject(Orientation);
  private readonly viewport = inject(Viewport);
  private readonly navigator = pageNavigator();
  private readonly closeModal = modalCloser();
  private readonly opening = pageState(fileViewerLink);
  private readonly shownBefore = inject(ShownBefore).recall(this.opening());
  private readonly state = computed(() => this.opening() ?? this.shownBefore);
  private readonly slides = viewChild(FileSlidesComponent);
  private readonly paper = viewChild(PdfDocumentComponent);

  protected readonly isDesktop = this.viewport.isDesktop;
  protected readonly isCovered = isCovered();
  protected readonly shownFiles = computed(() => this.files() ?? this.state()?.files ?? []);
  protected readonly settings = computed(() => this.options() ?? this.state()?.options ?? {});
  protected readonly activeSlide = linkedSignal(() =>
    nearestSlide(this.settings().index, this.shownFiles().length),
  );
  protected readonly activeItem = computed(() => this.shownFiles().at(this.activeSlide()));
  protected readonly caption = computed(() => {
    const file = this.activeItem();
    return file ? captionOf(file) : '';
  });
  /** The document, when it is all that there is to show. */
  protected readonly pdf = computed(() => {
    const [file, ...others] = this.shownFiles();
    return file?.type === MediaKind.PDF && !others.length ? file : undefined;
  });
  /** A phone's header and footer have slid away. */
  protected readonly toggleFullScreen = signal(false);

  constructor() {
    withoutOfferBubble();
    this.stopVideoWhenCovered();
    if (this.device.isNativeApp) this.turnWithDevice();
  }

  ngOnInit(): void {
    runInInjectionContext(this.injector, () => {
      if (this.viewAsModal()) return setUpModal(() => this.dismiss());
      addBreadcrumb();
      drawsOwnBreadcrumbs();
      fullScreen();
    });
  }

  /** With a keyboard the user scrolls a PDF at once. */
  protected ionViewDidEnter(): void {
    if (this.isDesktop()) this.paper()?.focus();
  }

  protected dismiss(): void {
    if (this.viewAsModal()) this.closeModal();
    else this.navigator.back();
  }

  protected shareItem(event: Event): void {
    const file = this.activeItem();
    if (file) void this.menu.open(event, file, this.settings());
  }

  protected onSlideChange(index: number): void {
    this.activeSlide.set(index);
    if (this.activeItem()?.type !== MediaKind.VIDEO) this.toggleFullScreen.set(false);
  }

  protected gotoSlide(index: number): void {
    this.slides()?.show(index);
  }

  protected toggleBars(): void {
    this.toggleFullScreen.update((bare) => !bare);
  }

  protected async openVT({ Url }: ViewerFile): Promise<void> {
    await this.apps.openWebPage(Url);
    // The tour's window locks the screen when it closes.
    if (!this.page.destroyed) await this.orientation.unlock();
  }

  /**
   * The arrow keys change the file and Escape closes the viewer, unless a menu, an alert or the player has the focus.
   */
  protected followKey({ key, target, altKey }: KeyboardEvent): void {
    const taker = target instanceof Element && target.closest('ion-popover, ion-alert, video');
    if (taker || altKey || this.isCovered()) return;
    if (key === 'ArrowLeft') this.slides()?.move(-1);
    if (key === 'ArrowRight') this.slides()?.move(1);
    if (key === 'Escape' && !this.viewAsModal()) this.dismiss();
  }

  /** Ionic no longer renders a page that is covered, so its player must be removed when the page is left. */
  private stopVideoWhenCovered(): void {
    const view = inject(ChangeDetectorRef);
    whileShown(() => () => {
      if (!this.page.destroyed) view.detectChanges();
    });
  }

  /** Lets the screen turn; a video that is turned on its side fills it. */
  private turnWithDevice(): void {
    whileShown(() => {
      void this.orientation.unlock();
      return () => void this.orientation.lockPortrait();
    });
    const isLandscape = computed(() => this.viewport.width() > this.viewport.height());
    effect(() => {
      const isVideo = untracked(this.activeItem)?.type === MediaKind.VIDEO;
      this.toggleFullScreen.set(isLandscape() && isVideo);
    });
  }
}
