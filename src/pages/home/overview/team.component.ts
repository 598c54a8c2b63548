import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvOverdueTasksComponent } from '#domain/dashboard-ui/overdue-tasks/overdue-tasks.component';
import { PlaceholderComponent } from '#domain/dashboard-ui/placeholder/placeholder.component';
import { NvUnassignedLeadsComponent } from '#domain/dashboard-ui/unassigned-leads/unassigned-leads.component';
import { HomeLinks } from '../home-links';
import { SectionComponent } from '../section/section.component';
import { OverviewWidgets, WIDE_TEAM_ROWS } from './overview-widgets';

/**
 * What a manager has to deal with: leads without an agent, and agents with overdue tasks. Each list is shown only if it
 * has rows, or couldn't be loaded.
 */
@Component({
  selector: 'app-home-team',
  imports: [
    NvOverdueTasksComponent,
    NvUnassignedLeadsComponent,
    PlaceholderComponent,
    SectionComponent,
    TranslatePipe,
  ],
  template: `
    @let leads = widgets.unassignedLeadsObj.data();
    @if (widgets.unassignedLeadsAccess() && widgets.unassignedLeadsObj.isShown()) {
      <app-home-section
        [heading]="'lbl_UnassignedLeads' | translate"
        [headerLink]="(leads?.count ?? 0) > WIDE_TEAM_ROWS && 'lbl_ViewAll'"
        (viewAll)="links.onViewAllUnassignedLeads()"
      >
        @if (leads) {
          <app-nv-unassigned-leads
            [data]="leads.rows"
            [totalCount]="leads.count"
            (viewAll)="links.onViewAllUnassignedLeads()"
          />
        } @else {
          <app-widget-placeholder [widget]="widgets.unassignedLeadsObj" />
        }
      </app-home-section>
    }

    @let agents = widgets.overdueTasksObj.data();
    @if (widgets.overdueTasksObj.isShown()) {
      <app-home-section
        [heading]="'lbl_OverdueTasks' | translate"
        [headerLink]="(agents?.count ?? 0) > WIDE_TEAM_ROWS && 'lbl_ViewAll'"
        (viewAll)="viewAllAgents()"
      >
        @if (agents) {
          <app-nv-overdue-tasks
            [data]="agents.rows"
            [totalCount]="agents.count"
            (itemClick)="links.onOverdueTaskItemClick($event)"
            (viewAll)="viewAllAgents()"
          />
        } @else {
          <app-widget-placeholder class="agents" [widget]="widgets.overdueTasksObj" />
        }
      </app-home-section>
    }
  `,
  styleUrl: './halves.scss',
  styles: `
    app-widget-placeholder {
      --usual-height: 252px;
    }

    .agents {
      --usual-height: 200px;
    }

    @media (min-width: 959px) {
      app-widget-placeholder {
        --usual-height: 309px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TeamComponent {
  protected readonly widgets = inject(OverviewWidgets);
  protected readonly links = inject(HomeLinks);
  protected readonly WIDE_TEAM_ROWS = WIDE_TEAM_ROWS;

  protected viewAllAgents(): void {
    this.links.gotoAllManagerViewTasks(this.widgets.date());
  }
}
