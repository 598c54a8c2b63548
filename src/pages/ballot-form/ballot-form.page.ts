import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EditAction } from '#core/constants/form-codes';
import { ToastService } from '#core/feedback/toast.service';
import { TranslationService } from '#core/translation/translation.service';
import { ballotFormLink } from '#domain/ballots/ballot-links';
import { ProjectService } from '#domain/projects/project.service';
import { UnitSlotsComponent } from '#domain/units/unit-slots/unit-slots.component';
import { DebounceClickDirective } from '#shared/directives/debounce-click.directive';
import { KeepFocusInViewDirective } from '#shared/directives/keep-focus-in-view.directive';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { FormFocus } from '#shared/fields/form-focus';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { BallotChanges } from './ballot-changes';
import { BallotDocuments } from './ballot-documents';
import { EditedBallot } from './edited-ballot';
import { OpenBallot } from './open-ballot';
import { BallotSectionComponent } from './sections/ballot-section.component';
import { BuyersFormComponent } from './sections/buyers-form.component';
import { BuyersViewComponent } from './sections/buyers-view.component';
import { DetailsFormComponent } from './sections/details-form.component';
import { DetailsViewComponent } from './sections/details-view.component';
import { InterestsViewComponent } from './sections/interests-view.component';
import { PrioritiesViewComponent } from './sections/priorities-view.component';
import { UnitActions } from './unit-actions';

/** Makes a ballot of the selected project, or shows a stored one and edits it a section at a time. */
@Component({
  selector: 'app-ballot-form',
  imports: [
    PAGE_FRAME,
    BallotSectionComponent,
    BuyersFormComponent,
    BuyersViewComponent,
    DebounceClickDirective,
    DetailsFormComponent,
    DetailsViewComponent,
    InterestsViewComponent,
    IonFooter,
    KeepFocusInViewDirective,
    LoadFailureComponent,
    NvEllipsisMenuComponent,
    PrioritiesViewComponent,
    UnitSlotsComponent,
  ],
  providers: [BallotChanges, BallotDocuments, FormFocus, OpenBallot, EditedBallot, UnitActions],
  templateUrl: './ballot-form.page.html',
  styleUrl: './ballot-form.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BallotFormPage {
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();
  private readonly content = viewChild.required(IonContent);
  private readonly state = pageState(ballotFormLink)();

  protected readonly ballot = inject(OpenBallot);
  protected readonly changes = inject(BallotChanges);
  private readonly mayLeave = asksBeforeLeaving(
    () => !this.changes.isSaved && !!this.ballot.draft()?.isChanged,
  );

  protected readonly title =
    (this.state?.ballotId && this.state.ballotNo) || this.text('lbl_Ballot');
  protected readonly menu = [{ value: EditAction.Delete, text: this.text('lbl_Delete') }];

  constructor() {
    addBreadcrumb(this.title);
    withoutOfferBubble();
    opensSeparately(ballotFormLink); // a unit's queue leads from one ballot to another
    inject(UnitActions); // created now, so that it notices each time that the page is shown or left
    if (inject(ProjectService).isBallotApplicable()) this.open();
    else this.navigator.back();

    // A new ballot is shown from the top.
    const isStored = computed(() => !!this.ballot.stored());
    effect(() => isStored() && void this.content().scrollToTop());
  }

  protected open(): void {
    if (this.state) this.ballot.open(this.state.ballotId);
  }

  /** Leaves a new ballot, or ends the edit of a stored one. */
  protected async close(): Promise<void> {
    if (!this.ballot.stored()) this.navigator.back();
    else if (await this.mayLeave()) this.ballot.endEdit();
  }

  protected tellUnitRemoved(): void {
    void this.toasts.presentToast(this.text('mesg_UnitRemoved'));
  }

  private text(key: string): string {
    return this.translation.translate(key);
  }
}
