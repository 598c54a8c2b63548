import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import type { BallotSection } from '../draft/ballot-draft';
import { OpenBallot } from '../open-ballot';

/** The card of one section. While it is read-only, the link that edits it is beside its first heading. */
@Component({
  selector: 'app-ballot-section',
  imports: [TranslatePipe],
  template: `
    @if (!isFilledIn()) {
      <button
        type="button"
        class="nv-more"
        [disabled]="isFixed() || !!ballot.draft()"
        (click)="edit()"
      >
        <i class="owicon-edit" aria-hidden="true"></i>{{ 'lbl_Edit' | translate }}
      </button>
    }
    <ng-content />
  `,
  styleUrl: './ballot-section.component.scss',
  host: { role: 'region', tabindex: '-1', '[attr.aria-label]': 'name()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotSectionComponent {
  private readonly card = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  protected readonly ballot = inject(OpenBallot);

  readonly section = input.required<BallotSection>();
  /** For screen readers; translated. */
  readonly name = input.required<string>();
  /** The section can't be edited any more. */
  readonly isFixed = input(false);

  protected readonly isFilledIn = computed(() => !!this.ballot.draft()?.covers(this.section()));

  /**
   * The link disappears with the tap, so the card takes the focus. Its fields need more space, and are scrolled into
   * view.
   */
  protected async edit(): Promise<void> {
    await this.ballot.edit(this.section());
    if (!this.isFilledIn()) return;
    this.card.focus({ preventScroll: true });
    const comeUp = () => this.card.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
    afterNextRender(comeUp, { injector: this.injector });
  }
}
