import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { ViewAllComponent } from '#domain/dashboard-ui/view-all/view-all.component';
import { NvTooltipComponent } from '#shared/ui/tooltip/tooltip.component';

/** A titled part of the dashboard: a heading over cards on a narrow screen, one box on a wide one. */
@Component({
  selector: 'app-home-section',
  imports: [NvTooltipComponent, TranslatePipe, ViewAllComponent],
  templateUrl: './section.component.html',
  styleUrl: './section.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'heading()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SectionComponent {
  /** Translated. */
  readonly heading = input.required<string>();
  /** The translation key of the help text. */
  readonly help = input<string>();
  /** The translation key of the link in the box's header; without one there is none. */
  readonly headerLink = input<string | false>();
  /** The same for the bar under the cards. */
  readonly footerLink = input<string | false>();
  readonly viewAll = output();

  protected readonly isDesktop = inject(Viewport).isDesktop;
}
