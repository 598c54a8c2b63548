import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { GenericErrorMessage } from '#core/constants/response-code';
import { oneAtATime } from '#core/functions/one-at-a-time';
import type { Id } from '#core/models/id';
import type { CustomMessageItem, ServiceResponse } from '#core/models/service-response';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Network } from '#core/platform/network';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';

/** Runs when a button is tapped; the alert closes after it. */
export type AlertHandler = () => unknown;

/** What a warning says; lines of the footer are separated by line breaks. */
export interface WarningContent {
  Title?: string;
  Body?: string;
  Footer?: string;
}

/** What `confirm` asks. */
export interface Question extends Pick<AlertOptions, 'subHeader' | 'cssClass' | 'backdropDismiss'> {
  /** "Confirm" unless given. */
  header?: string | null;
  /** A text, or a list of names. */
  message?: string | string[] | null;
  /** The text of the button that agrees: "OK" unless given. */
  ok?: string;
  /** The text of the other button: "Cancel" unless given. Null leaves it out. */
  cancel?: string | null;
}

/** An entry of an action sheet. */
export interface ActionSheetItem {
  Key?: Id;
  Text: string;
  /** An icon class such as "owicon-phone-o". */
  Icon?: string;
  CallbackHandler: (item: ActionSheetItem) => unknown;
}

/**
 * Alerts and action sheets. All texts are plain: markup in them shows as it is written.
 * Each operation but `confirm` and `choose` is done when its alert shows, not when the user has answered.
 */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly overlays = inject(Overlays);
  private readonly translation = inject(TranslationService);
  private readonly router = inject(Router);
  private readonly navigator = inject(PageNavigator);
  private readonly network = inject(Network);

  /** An error alert is open, or something in its place; others are dropped until it closes. */
  private errorShown = false;

  /** Shows an error, or that there was one. */
  showError(message?: string | null, onOk?: AlertHandler): Promise<void> {
    return this.showOnlyError(this.errorHeader, message, onOk);
  }

  /** Shows an error under a title of its own. */
  showErrorWithTitle(
    title: string | null | undefined,
    message?: string | null,
    onOk?: AlertHandler,
  ): Promise<void> {
    return this.showOnlyError(title || 'Error', message, onOk);
  }

  /** Shows what a reply has to say. */
  showMessage(reply: ServiceResponse, onOk?: AlertHandler): Promise<void> {
    const custom = reply.CustomMessages?.[0];
    return this.showOnlyError(
      custom?.Title || this.errorHeader,
      custom?.Body || reply.Message,
      onOk,
    );
  }

  /** Shows an error and leaves the page: for the route, or back. */
  showErrorAndRedirect(message?: string | null, route?: string): Promise<void> {
    return this.showError(message, () =>
      route ? void this.router.navigateByUrl(route) : this.navigator.back(),
    );
  }

  /** Shows that there was an error. */
  showGenericError(): Promise<void> {
    return this.showError();
  }

  /** Shows why a request failed: in the service's words, or else that it couldn't be processed. */
  showRequestError(message?: string | null): Promise<void> {
    return this.showError(message || this.translation.translate('lbl_ErrorProcessingRequest'));
  }

  showInfo(message: string): Promise<void> {
    return this.showAlert({
      header: this.textOr('lbl_Information', 'Info'),
      message,
      buttons: [this.okButton()],
    });
  }

  showAlertAsync(header: string, message: string, onOk?: AlertHandler): Promise<void> {
    return this.showAlert({ header, message, buttons: [this.okButton(onOk)] });
  }

  /** Says that there is no network, until it is back. At a start both the app and its first page call it. */
  readonly showNoInternetError = oneAtATime(async (onOk?: AlertHandler) => {
    const alert = await this.openAlert({
      header: 'Network disconnected',
      message: 'Please check your internet connection.',
      buttons: [this.okButton(onOk)],
    });
    void this.network.untilOnline().then(() => alert.dismiss());
    await alert.onDidDismiss();
  });

  /** Asks, and resolves with whether the user agreed. Closing the alert in any other way means no. */
  confirm(question: Question): Promise<boolean> {
    return new Promise((resolve, reject) => {
      const refuse = () => resolve(false);
      this.ask(question, () => resolve(true), refuse, refuse).catch(reject);
    });
  }

  /** Drops errors until a task has ended that deals with their common cause. */
  async insteadOfErrors(task: Promise<unknown>): Promise<void> {
    this.errorShown = true;
    await task.finally(() => (this.errorShown = false));
  }

  /** Offers a button for each text, and resolves with the name of the chosen one; with nothing when none was. */
  choose<Name extends string>(
    question: Pick<AlertOptions, 'header' | 'subHeader' | 'message'>,
    texts: Readonly<Record<Name, string>>,
  ): Promise<Name | undefined> {
    return new Promise((resolve, reject) => {
      const names = Object.keys(texts) as Name[];
      const buttons = names.map((name) => button(texts[name], () => resolve(name)));
      this.showAlert({ ...question, buttons }, () => resolve(undefined)).catch(reject);
    });
  }

  /** @deprecated Use `confirm`. */
  ConfirmAsync(
    header: string | null | undefined,
    message: string,
    onOk: AlertHandler,
    onCancel?: AlertHandler,
  ): Promise<void> {
    return this.ask({ header, message }, onOk, onCancel);
  }

  /** @deprecated Use `confirm`. */
  CustomConfirmAsync(
    header: string,
    message: string,
    ok: string,
    cancel: string,
    onOk?: AlertHandler,
    onCancel?: AlertHandler,
  ): Promise<void> {
    return this.ask({ header, message, ok, cancel, backdropDismiss: false }, onOk, onCancel);
  }

  /** @deprecated Use `confirm`. */
  ConfirmAsyncDelete(
    header: string,
    { Name, Value }: { Name?: string; Value?: string | string[] | null },
    onDelete: AlertHandler,
  ): Promise<void> {
    const ok = this.translation.translate('lbl_Delete');
    const cssClass = 'alert-class-custom-delete';
    return this.ask({ header, subHeader: Name, message: Value, ok, cssClass }, onDelete);
  }

  /** Warns before something is done. */
  showWarning(
    { Title, Body, Footer }: WarningContent,
    styleClass = '',
    onOk?: AlertHandler,
    onCancel?: AlertHandler,
  ): Promise<void> {
    return this.showAlert({
      header: Title,
      subHeader: Body,
      message: Footer,
      cssClass: `${styleClass} warning-footer`.trim(),
      buttons: [this.cancelButton(onCancel), this.okButton(onOk)],
    });
  }

  /** Says that something can't be done, and names the obstacles. */
  showDeleteError({ Title, Body, Collection }: CustomMessageItem, styleClass = ''): Promise<void> {
    const { Name, Value } = Collection?.[0] ?? {};
    return this.showAlert({
      header: Title,
      subHeader: Body,
      message: [Name, asText(Value)].filter(Boolean).join('\n'),
      cssClass: `${styleClass} prop-name`.trim(),
      buttons: [button('OK, GOT IT')],
    });
  }

  /** Lets the user choose from a sheet. */
  async showActionSheet(items: readonly ActionSheetItem[], header?: string): Promise<void> {
    const sheets = await this.overlays.actionSheets();
    const sheet = await sheets.create({
      header,
      cssClass: 'nv-alert',
      buttons: items.map((item) => ({
        text: item.Text,
        cssClass: item.Icon,
        handler: () => void item.CallbackHandler(item),
      })),
    });
    await sheet.present();
  }

  private get okText(): string {
    return this.textOr('lbl_Ok', 'Ok');
  }

  private get cancelText(): string {
    return this.textOr('lbl_Cancel', 'Cancel');
  }

  private get errorHeader(): string {
    return this.textOr('lbl_Error', 'Error');
  }

  private ask(
    { header, message, ok, cancel, ...question }: Question,
    onOk?: AlertHandler,
    onCancel?: AlertHandler,
    onClose?: () => void,
  ): Promise<void> {
    const agree = button(ok ?? this.okText, onOk);
    const refuse = button(cancel ?? this.cancelText, onCancel, 'cancel');
    const options = {
      ...question,
      header: header || this.translation.translate('lbl_Confirm'),
      message: asText(message),
      buttons: cancel === null ? [agree] : [refuse, agree],
    };
    return this.showAlert(options, onClose);
  }

  private async showOnlyError(
    header: string,
    message: string | null | undefined,
    onOk?: AlertHandler,
  ): Promise<void> {
    if (this.errorShown) return;
    this.errorShown = true;
    const closed = () => (this.errorShown = false);
    const buttons = [this.okButton(onOk)];
    await this.showAlert(
      { header, message: message || GenericErrorMessage, buttons },
      closed,
    ).catch((error: unknown) => {
      closed();
      throw error;
    });
  }

  private async showAlert(options: AlertOptions, onClose?: () => void): Promise<void> {
    await this.openAlert(options, onClose);
  }

  private async openAlert(
    options: AlertOptions,
    onClose?: () => void,
  ): Promise<HTMLIonAlertElement> {
    const alerts = await this.overlays.alerts();
    const alert = await alerts.create({ cssClass: 'nv-alert', ...options });
    if (onClose) void alert.onDidDismiss().then(onClose);
    await alert.present();
    return alert;
  }

  private okButton(handler?: AlertHandler): AlertButton {
    return button(this.okText, handler);
  }

  private cancelButton(handler?: AlertHandler): AlertButton {
    return button(this.cancelText, handler, 'cancel');
  }

  private textOr(key: string, fallback: string): string {
    const text = this.translation.translate(key);
    return text === key ? fallback : text;
  }
}

/** A handler that gave `false` back would keep the alert open, so its result is dropped. */
function button(text: string, handler?: AlertHandler, role?: string): AlertButton {
  return { text, role, handler: () => void handler?.() };
}

/** The service sends a text, or a list of names. */
function asText(value: string | string[] | null | undefined): string | undefined {
  return Array.isArray(value) ? value.join(', ') : (value ?? undefined);
}
