import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { sameId } from '#core/functions/ids';
import type { CustomMessageItem } from '#core/models/service-response';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The `Type` of a message that is drawn as a warning. */
const WARNING = 1;

/** The service's messages about a change: each message expands to its projects, and each project to its leads. */
@Component({
  selector: 'app-change-messages',
  imports: [TranslatePipe],
  template: `
    @for (message of rows(); track $index) {
      <details [open]="unfolded()">
        <summary [class.nv-care]="message.isWarning">
          @if (message.isWarning) {
            <i class="owicon-warning nv-icon-small" aria-hidden="true"></i>
          }
          <b class="nv-grow">{{ message.text }}</b>
          <i class="owicon-arrow-down" aria-hidden="true"></i>
        </summary>
        @for (project of message.projects; track $index) {
          <details>
            <summary>
              <span class="nv-grow">{{ project.name }}</span>
              <span class="nv-quiet">
                {{ project.leads.length }}
                {{ (project.leads.length > 1 ? 'lbl_Leads' : 'lbl_Lead') | translate }}
              </span>
              <i class="owicon-arrow-down" aria-hidden="true"></i>
            </summary>
            <ul class="nv-quiet">
              @for (name of project.leads; track $index) {
                <li>{{ name }}</li>
              }
            </ul>
          </details>
        }
      </details>
    }
  `,
  styles: `
    :host {
      display: block;
      padding-inline: var(--nv-4);
      font: var(--nv-small);
    }

    details:not(:first-child) {
      border-top: 1px solid var(--nv-line);
    }

    summary {
      display: flex;
      align-items: center;
      gap: var(--nv-2);
      min-height: 52px;
      padding-block: var(--nv-2);
      cursor: pointer;

      &::-webkit-details-marker {
        display: none;
      }
    }

    [open] > summary > .owicon-arrow-down {
      rotate: 180deg;
    }

    b {
      font-weight: 600;
    }

    ul {
      display: grid;
      gap: var(--nv-1);
      padding: 0 var(--nv-4) var(--nv-3);
      text-transform: capitalize;
    }
  `,
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChangeMessagesComponent {
  readonly messages = input.required<readonly CustomMessageItem[]>();
  /** The projects show from the start. */
  readonly unfolded = input(false);

  protected readonly rows = computed(() =>
    this.messages().map(({ Body, Type, Collection }) => ({
      text: Body,
      isWarning: sameId(Type, WARNING),
      projects: Collection?.map(({ Name, Value }) => ({ name: Name, leads: [Value ?? []].flat() })),
    })),
  );
}
