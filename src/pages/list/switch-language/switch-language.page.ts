import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { LanguageEntry } from '#core/models/locale-settings';
import type { ServiceError } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { languageLink, type LanguageOption } from '#domain/session/account-links';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { pageState } from '#shared/page/page-state';
import { send } from '#shared/page/send';
import { LanguageChange } from './language-change';

/** Lets the user choose the language of the app. */
@Component({
  selector: 'app-switch-language',
  imports: [PAGE_FRAME],
  templateUrl: './switch-language.page.html',
  styleUrl: '../../../shared/page/column-page.scss',
  styles: 'small { display: block; color: var(--nv-ink-2); font: var(--nv-small); }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwitchLanguagePage {
  private readonly change = inject(LanguageChange);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigator = pageNavigator();

  protected readonly language = pageState(languageLink)()?.language ?? [];
  private readonly current = this.language.find(({ checked }) => checked);
  /** The marked entry: the language in use, or the one that the user is about to take. */
  protected readonly chosen = signal(this.current);

  private readonly take = send((entry: LanguageOption) => this.change.to(Number(entry.Id)), {
    onReply: ({ Error: failure }, entry) => this.tell(entry, failure),
  });

  constructor() {
    addBreadcrumb();
  }

  /** Asks whether to take a language. */
  protected readonly radioGroupChange = oneAtATime(async (entry: LanguageOption) => {
    if (entry === this.chosen()) return;
    this.chosen.set(entry);
    const message = `${this.translation.translate('txt_ConfirmChangeLang')} ${nameOf(entry)}`;
    if (await this.alerts.confirm({ message })) await this.take(entry);
    else this.chosen.set(this.current);
  });

  protected navigateBack(): void {
    this.navigator.back();
  }

  private async tell(entry: LanguageOption, failure?: ServiceError): Promise<void> {
    if (failure) {
      this.chosen.set(this.current);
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
