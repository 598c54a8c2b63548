import {
  ChangeDetectionStrategy,
  Component,
  effect,
  inject,
  input,
  inputBinding,
  output,
  outputBinding,
  untracked,
  viewChild,
  ViewContainerRef,
} from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { MODAL_PAGES } from '#core/modals/modal-pages';
import type { Id } from '#core/models/id';
import { load } from '#shared/page/load';

/** A unit's own page in a panel beside the towers. */
@Component({
  selector: 'app-unit-panel',
  template: '<ng-container #place />',
  styles: `
    :host {
      position: absolute;
      z-index: 4;
      inset: 0 0 0 auto;
      display: flex;
      flex-direction: column;
      overflow: hidden;
      width: var(--unit-panel-width);
      border-start-start-radius: var(--nv-r-card);
      background: var(--nv-ground);
      box-shadow: var(--nv-float);
      animation: slide-in var(--nv-quick) var(--nv-ease);
    }

    @keyframes slide-in {
      from {
        translate: 100%;
      }
    }
  `,
  host: { role: 'complementary', tabindex: '-1', '(click)': '$event.stopPropagation()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnitPanelComponent {
  readonly projectId = input.required<Id>();
  readonly unitId = input.required<Id>();
  readonly fullscreen = input(false);
  readonly closed = output();

  private readonly notifications = inject(NotificationService);
  private readonly place = viewChild.required('place', { read: ViewContainerRef });
  private readonly page = load(inject(MODAL_PAGES).unitDetails, {
    onError: () => {
      void this.notifications.showGenericError();
      this.closed.emit();
    },
  });

  constructor() {
    void this.page.run();
    // The page reads its unit once, so each unit gets a new one.
    effect((onCleanup) => {
      const [page, unitId] = [this.page.value(), this.unitId()];
      if (!page) return;
      const bindings = [
        inputBinding('asComponent', () => true),
        inputBinding('fullscreen', this.fullscreen),
        inputBinding('unitIdInput', () => unitId),
        inputBinding('propertyIdInput', this.projectId),
        outputBinding('componentClose', () => this.closed.emit()),
      ];
      const details = untracked(() => this.place().createComponent(page, { bindings }));
      onCleanup(() => details.destroy());
    });
  }
}
