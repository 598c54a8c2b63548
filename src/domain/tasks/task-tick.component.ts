import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** The check box of a task. A tap doesn't toggle it: its `click` starts the flow that completes or reopens the task. */
@Component({
  selector: 'app-task-tick',
  template: `
    <button type="button" role="checkbox" [attr.aria-checked]="done()" [attr.aria-label]="label()">
      <i class="owicon-ok" aria-hidden="true"></i>
      <ng-content />
    </button>
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }

    button {
      display: inline-flex;
      align-items: center;
      gap: 10px;
      min-width: var(--nv-tap);
      /* Its middle is that of the first line of the text beside it. */
      min-height: max(var(--nv-tap), 1lh + 20px);
      padding-inline: 11px;
      font: inherit;
      text-align: start;
      cursor: pointer;
    }

    i {
      display: grid;
      place-items: center;
      flex: none;
      width: 22px;
      height: 22px;
      border: 1.5px solid var(--nv-edge);
      border-radius: 5px;
      color: transparent;
      font-size: 16px;
    }

    [aria-checked='true'] i {
      border-color: var(--nv-red);
      background: var(--nv-red);
      color: var(--nv-paper);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskTickComponent {
  /** 1 and 0 count as true and false. */
  readonly done = input<boolean, unknown>(false, { transform: Boolean });
  /** The spoken name, where there is no text beside the box. */
  readonly label = input<string>();
}
