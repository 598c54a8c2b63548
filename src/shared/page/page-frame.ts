import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvBackButtonComponent } from '#shared/ui/back-button/back-button.component';
import { CloseButtonComponent } from '#shared/ui/close-button/close-button.component';

/** The imports that the template of nearly every page and modal uses: `imports: [PAGE_FRAME, …]`. */
export const PAGE_FRAME = [
  CloseButtonComponent,
  IonContent,
  IonHeader,
  IonTitle,
  IonToolbar,
  NvBackButtonComponent,
  TranslatePipe,
] as const;
