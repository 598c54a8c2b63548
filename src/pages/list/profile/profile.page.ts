import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { initialsColourOn, randomColour } from '#core/functions/colours';
import type { UserProfile } from '#core/models/user-record';
import type { PictureSource } from '#core/platform/camera';
import { Device } from '#core/platform/device';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { GreyScaleDirective } from '#shared/directives/grey-scale.directive';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { AccountDeletion } from './account-deletion';
import { ProfilePicture } from './profile-picture';

/** Shows who the user is, and lets the user change the picture or ask for the account's deletion. */
@Component({
  selector: 'app-profile',
  imports: [PAGE_FRAME, GreyScaleDirective, NgTemplateOutlet],
  templateUrl: './profile.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './profile.page.scss'],
  providers: [AccountDeletion],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfilePage {
  protected readonly globals = inject(GlobalService);
  protected readonly deletion = inject(AccountDeletion);
  private readonly picture = inject(ProfilePicture);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly device = inject(Device);

  /** Shows at once, even while the profile is unknown. */
  private readonly newPicture = signal<Pick<UserProfile, 'ProfilePic'>>({});
  /** Its reply may come after the page has opened. */
  protected readonly userProfile = computed<Partial<UserProfile>>(() => ({
    ...this.globals.UserProfile,
    ...this.newPicture(),
  }));
  protected readonly ProfileColor = randomColour();
  protected readonly initialsColour = initialsColourOn(this.ProfileColor);
  /** A device has a camera and a photo library; a browser has its file chooser. */
  protected readonly mobileApp = this.device.isIOS || this.device.isAndroid;

  constructor() {
    addBreadcrumb();
  }

  /** Lets the user choose where a new picture comes from. */
  protected uploadProfilePic(): Promise<void> {
    const entry = (text: string, CallbackHandler: () => unknown) => ({
      Text: this.translation.translate(text),
      CallbackHandler,
    });
    const items = [
      entry('txt_LibrarySelector', () => this.takePicture('photos')),
      entry('txt_CameraSelector', () => this.takePicture('camera')),
      entry('lbl_Cancel', () => undefined),
    ];
    return this.alerts.showActionSheet(items, this.translation.translate('lbl_ImageSelector'));
  }

  /** Takes the file that was chosen in a browser. */
  protected async loadFile(chooser: HTMLInputElement): Promise<void> {
    const file = chooser.files?.[0];
    chooser.value = ''; // so that the same file can be chosen again
    if (file) this.show(await this.picture.send(file));
  }

  protected async onDeleteAccount(): Promise<void> {
    const agreed = await this.alerts.confirm({
      header: this.translation.translate('lbl_DeleteAccount'),
      message: this.translation.translate('mesg_AccountDeleteInfo'),
      ok: this.translation.translate('lbl_Confirm'),
      backdropDismiss: false,
    });
    if (agreed) await this.deletion.ask();
  }

  private async takePicture(source: PictureSource): Promise<void> {
    this.show(await this.picture.take(source));
  }

  private show(ProfilePic: string | undefined): void {
    if (ProfilePic) this.newPicture.set({ ProfilePic });
  }
}
