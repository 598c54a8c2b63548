import { inject, Injectable } from '@angular/core';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import type { AppLocaleReply } from '#core/translation/app-locale-reply';
import { TranslationService } from '#core/translation/translation.service';
import { ProjectService } from '#domain/projects/project.service';
import { UserChanges } from '#domain/session/user-changes';

/** Changes the app's language. */
@Injectable({ providedIn: 'root' })
export class LanguageChange {
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly projects = inject(ProjectService);
  private readonly announcements = inject(AnnouncementService);
  private readonly user = inject(UserChanges);

  /** It never fails: a result with an `Error` means that all is as it was. */
  async to(language: number): Promise<AppLocaleReply> {
    const before = this.globals.User?.Language;
    const selected = await this.globals.dbget(Stored.selectedLanguage);
    // The request for the new texts names the language in the user's record.
    this.user.changeInMemory({ Language: language });
    const locale = await this.translation
      .getAppLocale(language)
      .catch((): AppLocaleReply => ({ Error: {} }));
    if (locale.Error) {
      this.user.changeInMemory({ Language: before });
      await this.globals.dbset(Stored.selectedLanguage, selected);
      return locale;
    }
    await this.user.keep({ Language: language });
    this.globals.setAppLocaleCRMSettings(locale, locale.Settings);
    this.announcements.setSecondLevelGroupings();
    // Their texts come in the user's language, too.
    await this.projects.cleanProjectsFromLocalDB();
    return locale;
  }
}
