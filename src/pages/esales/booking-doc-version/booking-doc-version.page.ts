import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  type OnInit,
  runInInjectionContext,
} from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import type { Id } from '#core/models/id';
import { TranslationService } from '#core/translation/translation.service';
import { type BookingDocVersionState, documentVersionsLink } from '#domain/bookings/booking-links';
import type { DocumentVersion } from '#domain/bookings/booking-requests';
import { BookingService } from '#domain/bookings/booking.service';
import { ProjectService } from '#domain/projects/project.service';
import { ScrollHideDirective } from '#shared/directives/scroll-hide.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { modalCloser, setUpModal } from '#shared/util/modal-content';

/** The stored versions of one document of a booking. A page of its own, or a modal above the booking form. */
@Component({
  selector: 'app-booking-doc-version',
  imports: [PAGE_FRAME, ScrollHideDirective],
  templateUrl: './booking-doc-version.page.html',
  styleUrl: './booking-doc-version.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookingDocVersionPage implements OnInit {
  /** A modal gets these as inputs; a page has them in its state. */
  readonly fileConfig = input<BookingDocVersionState['fileConfig']>();
  readonly bookingId = input<Id>();
  readonly unitName = input<string>();

  private readonly bookings = inject(BookingService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly injector = inject(Injector);
  private readonly projects = inject(ProjectService);
  private readonly state = pageState(documentVersionsLink, (state) => this.loadDocVersion(state));
  private readonly navigator = pageNavigator();
  private readonly closeModal = modalCloser();
  private readonly versions = load(
    (BookingId: Id, TemplateId: Id) =>
      this.bookings.managerVersionDocument({ BookingId, TemplateId }),
    {
      loader: true,
      onLoaded: ({ Documents }) => !Documents?.length && this.showError('msg_NoDocumentVersion'),
      onError: () => this.showError('lbl_ErrorProcessingRequest'),
    },
  );
  /** Those of the listed versions: a booking of another project may be opened above this page. */
  private owner: { projectId: Id; unitName: string } = { projectId: '', unitName: '' };

  /** The current version first; the oldest is version 1. */
  protected readonly documentList = computed(() => this.versions.value()?.Documents ?? []);

  ngOnInit(): void {
    const fileConfig = this.fileConfig();
    runInInjectionContext(this.injector, () => {
      if (fileConfig) setUpModal(() => this.navigateBack());
      else addBreadcrumb();
    });
    this.loadDocVersion(
      fileConfig
        ? { fileConfig, bookingId: this.bookingId(), unitName: this.unitName() }
        : this.state(),
    );
  }

  protected onClickDoc(version: DocumentVersion, index: number): Promise<void> {
    const number = this.documentList().length - index;
    const subtitle = index ? `${this.translation.translate('lbl_Version')} ${number}` : '';
    const slot = { ...version, DefaultDocId: version.Id };
    const { projectId, unitName } = this.owner;
    return this.bookings.viewBookingDocument(projectId, slot, unitName, subtitle);
  }

  protected navigateBack(): void {
    if (this.fileConfig()) this.closeModal();
    else this.navigator.back();
  }

  private loadDocVersion(state: Partial<BookingDocVersionState> = {}): void {
    const { fileConfig, bookingId, unitName = '' } = state;
    this.owner = { projectId: this.projects.selectedProject?.Id ?? '', unitName };
    this.versions.reset();
    if (fileConfig?.Id && bookingId) void this.versions.run(bookingId, fileConfig.Id);
    else void this.showError('lbl_ErrorProcessingRequest');
  }

  private showError(key: string): Promise<void> {
    return this.alerts.showError(this.translation.translate(key));
  }
}
