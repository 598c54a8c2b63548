import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { Keyboard } from '#core/platform/keyboard';
import { TranslationService } from '#core/translation/translation.service';
import { ScheduleType } from '#domain/pricing/calculator-settings';
import { projectListLink } from '#domain/projects/project-links';
import { ProjectService } from '#domain/projects/project.service';
import { pageProject } from '#domain/projects/selection/page-project';
import { calculatorLink } from '#domain/units/unit-links';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { opensSeparately, pageState } from '#shared/page/page-state';
import { NvRadioTabComponent, type RadioTabItem } from '#shared/ui/radio-tab/radio-tab.component';
import { ScrollTopComponent } from '#shared/ui/scroll-top/scroll-top.component';
import { NvZeroStateComponent } from '#shared/ui/zero-state/zero-state.component';
import { Calculation } from './calculation';
import { LoanResultComponent } from './mortgage/loan-result.component';
import { LoanSectionComponent } from './mortgage/loan-section.component';
import { ScheduleSectionComponent } from './schedule/schedule-section.component';
import { ScheduleFiles } from './templates/schedule-files';
import { TemplateListComponent } from './templates/template-list.component';
import { TransactionSectionComponent } from './transaction/transaction-section.component';

type Tab = 'Mortgage' | 'PaymentSchedule';

/** What a unit costs after its discounts: a month with a mortgage, or stage by stage. */
@Component({
  selector: 'app-calculator',
  imports: [
    PAGE_FRAME,
    LoanResultComponent,
    LoanSectionComponent,
    NvRadioTabComponent,
    NvZeroStateComponent,
    ScheduleSectionComponent,
    ScrollTopComponent,
    TemplateListComponent,
    TransactionSectionComponent,
  ],
  templateUrl: './calculator.page.html',
  styleUrl: './calculator.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalculatorPage {
  private readonly translation = inject(TranslationService);
  private readonly project = inject(ProjectService).selectedProject;
  private readonly unit = pageState(calculatorLink)();

  protected readonly navigator = pageNavigator();
  protected readonly isTyping = inject(Keyboard).shown;
  protected readonly calculation =
    this.project &&
    this.unit &&
    new Calculation(this.project, this.unit, inject(OrganisationTexts).culture());
  private readonly settings = this.calculation?.settings ?? {};
  /** Only where the service makes the schedules. */
  protected readonly scheduleFiles =
    this.calculation && this.settings.PsEnable && this.settings.PsType === ScheduleType.TEMPLATES
      ? new ScheduleFiles(this.calculation)
      : undefined;
  protected readonly tabData = this.tabs();
  protected readonly showMortgage = signal(true);

  constructor() {
    pageProject(this.project);
    addBreadcrumb();
    opensSeparately(calculatorLink);
    if (!this.calculation)
      void this.navigator.open(projectListLink, undefined, { root: true, replace: true });
  }

  protected showTab(key: Tab): void {
    this.showMortgage.set(key === 'Mortgage');
    this.calculation?.loan.setPercentage();
  }

  protected reset(): void {
    // On iOS a tap on a button leaves the focus in the field, so that its text isn't applied yet.
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
    this.calculation?.reset();
  }

  private tabs(): RadioTabItem<Tab>[] {
    const keys: Tab[] = this.settings.PsEnable ? ['Mortgage', 'PaymentSchedule'] : ['Mortgage'];
    return keys.map((key) => ({
      key,
      value: this.translation.translate(
        key === 'Mortgage' ? 'lbl_Mortgage' : 'lbl_PaymentSchedule',
      ),
      selected: key === 'Mortgage',
    }));
  }
}
