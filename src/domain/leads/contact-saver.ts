import { inject, Injectable } from '@angular/core';
import { LeadContacts } from '#core/contacts/lead-contacts';
import { LoadingService } from '#core/feedback/loading.service';
import { ToastService } from '#core/feedback/toast.service';
import { TranslationService } from '#core/translation/translation.service';

/** Saves a lead in the device's address book, and tells the user how that went. */
@Injectable({ providedIn: 'root' })
export class ContactSaver {
  private readonly contacts = inject(LeadContacts);
  private readonly loading = inject(LoadingService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  async save(name: string | undefined, phone: string | undefined): Promise<void> {
    if (!name || !phone) return this.tell('mesg_NoInformationToSave');
    const saved = await this.loading.during(this.contacts.create(name, phone));
    if (saved === -1) return this.tell('mesg_ContactExists');
    return this.tell(saved ? 'lbl_SaveContactSuccess' : 'lbl_SaveContactFailure');
  }

  private tell(key: string): Promise<void> {
    return this.toasts.presentToast(this.translation.translate(key));
  }
}
