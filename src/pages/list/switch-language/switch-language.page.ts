import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { ToastService } from '../../../core/feedback/toast.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import type { LanguageEntry } from '../../../core/models/locale-settings';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TranslationService } from '../../../core/translation/translation.service';
import { inTrail } from '../../../shared/services/page/trail';
import { CloseButtonComponent } from '../../../shared/ui/close-button/close-button.component';
import { LanguageChange } from './language-change';

/** A language as the settings page hands it over. */
type LanguageOption = LanguageEntry & { readonly checked: boolean };

/** Lets the user choose the language of the app. */
@Component({
  selector: 'app-switch-language',
  imports: [CloseButtonComponent, IonContent, IonHeader, IonTitle, IonToolbar, TranslatePipe],
  templateUrl: './switch-language.page.html',
  styleUrl: '../account-page.scss',
  styles: 'small { display: block; color: var(--nv-ink-2); font: var(--nv-small); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwitchLanguagePage {
  private readonly change = inject(LanguageChange);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly history = inject(Location);

  protected readonly language = languagesOf(inject(Router).currentNavigation()?.extras.state);
  /** The marked entry: the language in use, or the one that the user is about to take. */
  protected readonly chosen = signal(this.language.find(({ checked }) => checked));

  constructor() {
    inTrail();
  }

  /** Asks whether to take a language. */
  protected readonly radioGroupChange = oneAtATime(async (entry: LanguageOption) => {
    const before = this.chosen();
    if (entry === before) return;
    this.chosen.set(entry);
    const question = `${this.translation.translate('txt_ConfirmChangeLang')} ${nameOf(entry)}`;
    const goBack = () => this.chosen.set(before);
    await this.alerts.ConfirmAsync(null, question, () => this.take(entry, goBack), goBack);
  });

  protected navigateBack(): void {
    this.history.back();
  }

  private async take(entry: LanguageOption, goBack: () => void): Promise<void> {
    void this.loading.showLoading();
    const { Error: failure } = await this.change.to(Number(entry.Id));
    void this.loading.hideLoading();
    if (failure) {
      goBack();
      return this.alerts.showError(failure.Message);
    }
    const done = this.translation.translate('txt_ChangeLangComplete');
    void this.toasts.presentToast(`${done} ${nameOf(entry)}`);
    this.navigateBack();
  }
}

/** For those who can't read the language's own letters. */
function nameOf({ InLatin, Name }: LanguageEntry): string {
  return InLatin || Name;
}

function languagesOf(state: unknown): readonly LanguageOption[] {
  return (state as { data?: { language?: LanguageOption[] } } | undefined)?.data?.language ?? [];
}
