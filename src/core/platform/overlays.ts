import {
  EnvironmentInjector,
  inject,
  Injectable,
  runInInjectionContext,
  type Type,
} from '@angular/core';
import type { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import type { AlertController } from '@ionic/angular/alert-controller';
import type { ModalController } from '@ionic/angular/modal-controller';
import type { PopoverController } from '@ionic/angular/popover-controller';
import type { ToastController } from '@ionic/angular/toast-controller';

/**
 * The overlays of Ionic. Its code is a fifth of the app's, so each kind is fetched when it is first needed. Ask for
 * Ionic's controllers here: injected, they would bring all of it into the first load.
 */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly injector = inject(EnvironmentInjector);

  async alerts(): Promise<AlertController> {
    return this.get((await import('@ionic/angular/alert-controller')).AlertController);
  }

  async actionSheets(): Promise<ActionSheetController> {
    return this.get((await import('@ionic/angular/action-sheet-controller')).ActionSheetController);
  }

  async toasts(): Promise<ToastController> {
    return this.get((await import('@ionic/angular/toast-controller')).ToastController);
  }

  async popovers(): Promise<PopoverController> {
    return this.get((await import('@ionic/angular/popover-controller')).PopoverController);
  }

  async modals(): Promise<ModalController> {
    return this.get((await import('@ionic/angular/modal-controller')).ModalController);
  }

  /** Fetches all kinds ahead of their first use: without a network, no message about that could be shown. */
  async prefetch(): Promise<void> {
    await Promise.allSettled([
      this.alerts(),
      this.toasts(),
      this.actionSheets(),
      this.popovers(),
      this.modals(),
    ]);
  }

  /** Not all of Ionic's controllers provide themselves; they keep no state, so a new one does as well. */
  private get<T>(controller: Type<T>): T {
    return (
      this.injector.get(controller, null) ??
      runInInjectionContext(this.injector, () => new controller())
    );
  }
}
