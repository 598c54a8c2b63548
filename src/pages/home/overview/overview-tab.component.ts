import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { afterFirstPaint } from '#shared/page/after-first-paint';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';
import { HomeScope } from '../home-scope';
import { InventoryComponent } from './inventory.component';
import { ProjectLeadsComponent } from './project-leads.component';
import { TasksComponent } from './tasks.component';
import { TeamComponent } from './team.component';
import { Tips } from './tips';

/** The user's tasks, and the state of leads and inventory. */
@Component({
  selector: 'app-overview-tab',
  imports: [
    InfoMessageComponent,
    InventoryComponent,
    ProjectLeadsComponent,
    TasksComponent,
    TeamComponent,
  ],
  template: `
    @if (scope.showCRM) {
      @if (tip.data(); as data) {
        <app-info-message [data]="data" (clicked)="tip.close()" />
      }
      @if (scope.isManager()) {
        <app-home-team />
      }
      <app-home-tasks />
      @if (isPainted() && scope.showProjects()) {
        <app-home-project-leads />
      }
    }
    @if (isPainted()) {
      <app-home-inventory />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--section-gap);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverviewTabComponent {
  protected readonly scope = inject(HomeScope);
  protected readonly tip = inject(Tips).welcome;
  /** The sections below the tasks are rendered a frame later, so that the tab reacts immediately. */
  protected readonly isPainted = afterFirstPaint();
}
