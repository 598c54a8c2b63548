import { computed, inject, Injectable, signal } from '@angular/core';
import { NotificationService } from '../../../../core/feedback/notification.service';
import { TranslationService } from '../../../../core/translation/translation.service';
import { ProjectService } from '../../../../domain/projects/project.service';
import type { ProjectRecord } from '../../../../domain/projects/records/project-record';
import type { UnitSummary } from '../../../../domain/projects/records/replies';

/** So many types show until the user asks for all. */
const FEW = 6;

/** How many units of each type are free, as last heard. */
@Injectable()
export class UnitFigures {
  private readonly projects = inject(ProjectService);
  private readonly notifications = inject(NotificationService);
  private readonly translation = inject(TranslationService);

  private readonly all = signal<readonly UnitSummary[]>([]);
  private readonly isLoading = signal(true);
  private readonly hasFailed = signal(false);
  private readonly mayCount = signal(false);
  private readonly expanded = signal(false);
  /** Requests are numbered, to tell an old answer from a new one. */
  private lastAsked = 0;
  private lastTaken = 0;

  readonly loading = this.isLoading.asReadonly();
  readonly error = this.hasFailed.asReadonly();
  /** Prospects see how many units are free. */
  readonly viewStatus = this.mayCount.asReadonly();
  readonly unitSummaryExpanded = this.expanded.asReadonly();
  readonly hasMore = computed(() => this.all().length > FEW);
  /** The types to show. */
  readonly unitSummaryData = computed(() =>
    this.expanded() ? this.all() : this.all().slice(0, FEW),
  );

  /** Shows all types, or the first few. */
  showUnitSummaryItems(all: boolean): void {
    this.expanded.set(all);
  }

  /** Fetches the figures; those at hand stay until new ones come. */
  async loadUnitSummary({ Id, isMarketplace }: ProjectRecord): Promise<void> {
    const number = ++this.lastAsked;
    this.isLoading.set(true);
    this.hasFailed.set(false);
    try {
      const query = { PropertyId: Id, IsMarketplace: isMarketplace };
      const reply = await this.projects.getUnitSummary(query);
      // Units change faster than a slow network answers: only what is older than the figures on show is dropped.
      if (number < this.lastTaken) return;
      this.lastTaken = number;
      this.take(reply.UnitSummaryList, !!reply.ViewStatus);
    } catch {
      if (number === this.lastAsked) this.fail();
    } finally {
      if (number === this.lastAsked) this.isLoading.set(false);
    }
  }

  private take(list: readonly UnitSummary[] | null | undefined, mayCount: boolean): void {
    this.mayCount.set(mayCount);
    if (!list) return;
    this.all.set(list);
    this.expanded.set(false);
  }

  private fail(): void {
    this.hasFailed.set(true);
    void this.notifications.showError(this.translation.translate('lbl_ErrorLoadUnitSummary'));
  }
}
