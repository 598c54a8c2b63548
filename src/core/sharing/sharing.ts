import { inject, Injectable } from '@angular/core';
import { ShareKind } from '#core/constants/share-codes';
import { TaskType } from '#core/constants/task-codes';
import { CallingCodes } from '#core/contacts/calling-codes';
import type { MenuOption } from '#core/models/menu-option';
import { emailLink, type EmailNavigationState } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Device } from '#core/platform/device';
import { LinkOpener } from '#core/platform/link-opener';
import { ShareSheet } from '#core/platform/share-sheet';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import {
  lineShareLink,
  type LinkDevice,
  whatsAppChatLink,
  whatsAppShareLink,
} from './messaging-links';

/** An entry of a share menu. */
export type ShareOption = MenuOption<ShareKind>;

/** What an action passes on: a text for WhatsApp, or fields for the e-mail screen. */
export interface ActionExtras {
  /** The text of a message template. */
  WhatsappText?: string;
  [field: string]: unknown;
}

/** Passes texts, files and calls on to the apps of other makers and to the e-mail screen. */
@Injectable({ providedIn: 'root' })
export class Sharing {
  private readonly device = inject(Device);
  private readonly global = inject(GlobalService);
  private readonly links = inject(LinkOpener);
  private readonly phones = inject(CallingCodes);
  private readonly navigator = inject(PageNavigator);
  private readonly sheet = inject(ShareSheet);
  private readonly translation = inject(TranslationService);

  /** The entries of a share menu; on a device media go through its own sheet. */
  options(forMedia = false): ShareOption[] {
    if (forMedia && this.device.isNativeApp)
      return [this.option(ShareKind.NativeSharing, 'btn_ShareVia')];
    const options = [this.option(ShareKind.Email, 'btn_ShareViaEmail', 'mail-o')];
    if (this.global.isWhatsAppApplicable())
      options.push(this.option(ShareKind.WhatsApp, 'btn_ShareViaWhatsapp', 'whatsapp'));
    if (this.global.isLineShareApplicable())
      options.push(this.option(ShareKind.Line, 'btn_ShareViaLine', 'lineapp'));
    return options;
  }

  /** Shares a text; for an e-mail the text is the project's id and the message is in `extras`. */
  share(kind: ShareKind, text: string, extras?: object): void {
    if (kind === ShareKind.WhatsApp) this.open(whatsAppShareLink(this.linkDevice, text));
    if (kind === ShareKind.Line) this.open(lineShareLink(text));
    if (kind === ShareKind.Email) this.writeEmail({ propertyId: text, ...extras });
  }

  /** Calls a number, opens a chat with it, or writes an e-mail to a lead. */
  act(type: TaskType, target: string, extras?: ActionExtras): void {
    if (type === TaskType.Phone) this.links.follow(`tel:${this.phones.callNumber(target)}`);
    if (type === TaskType.WhatsApp)
      this.open(
        whatsAppChatLink(this.linkDevice, this.phones.chatNumber(target), extras?.WhatsappText),
      );
    if (type === TaskType.Email) this.writeEmail({ buyerId: target, ...extras });
  }

  /** Shows the device's share sheet; iOS takes a file only without a message. */
  async openSheet(message?: string, file?: string): Promise<void> {
    const content = {
      message: file && this.device.isIOS ? undefined : message,
      files: file ? [file] : undefined,
    };
    // Closing the sheet without sharing is no failure.
    await this.sheet.open(content).catch(() => undefined);
  }

  private option(value: ShareKind, label: string, icon?: string): ShareOption {
    return { value, text: this.translation.translate(label), icon };
  }

  /** On iOS the web view itself opens the other app, elsewhere the system does. */
  private open(link: string): void {
    if (this.device.isIOS) this.links.follow(link);
    else this.links.handOver(link);
  }

  private writeEmail(state: EmailNavigationState): void {
    void this.navigator.open(emailLink, state);
  }

  private get linkDevice(): LinkDevice {
    if (this.device.isIOS) return 'ios';
    if (this.device.isAndroid) return 'android';
    return this.device.isMobileWeb ? 'phone browser' : 'desktop browser';
  }
}
