import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { SessionNumber } from '#core/account/session-number';
import { FileSize } from '#core/constants/document-codes';
import { LeadOfferAction } from '#core/constants/lead-codes';
import { ResponseCode } from '#core/constants/response-code';
import { CommunicationService } from '#core/events/communication.service';
import { CancelledError, LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { Camera, PictureRefusedError, type PictureSource } from '#core/platform/camera';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { failureOf } from '#domain/session/sign-in-reply';

/** Replaces the picture by which colleagues know the user. */
@Injectable({ providedIn: 'root' })
export class ProfilePicture {
  private readonly auth = inject(AuthService);
  private readonly globals = inject(GlobalService);
  private readonly cache = inject(CacheService);
  private readonly session = inject(SessionNumber);
  private readonly events = inject(CommunicationService);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly camera = inject(Camera);

  /** Takes a picture on a device and sends it. Returns its address; nothing when there is no new picture. */
  async take(source: PictureSource): Promise<string | undefined> {
    try {
      const picture = await this.camera.takePicture(source);
      return picture ? await this.send(picture) : undefined;
    } catch (failure) {
      if (!(failure instanceof PictureRefusedError)) throw failure;
      await this.refuse('mesg_permissionStorage');
      return undefined;
    }
  }

  /** Sends a picture and returns its new address; nothing when that fails, which the user is told, or is cancelled. */
  async send(picture: File): Promise<string | undefined> {
    if (picture.size > FileSize.SIZE) {
      await this.refuse('mesg_fileSizeValidation');
      return undefined;
    }
    const session = this.session.current;
    const reply = await this.upload(picture);
    if (!reply || !this.session.isCurrent(session)) return undefined;
    if (!hasCode(reply, ResponseCode.PASS)) {
      await this.alerts.showError(reply.Message);
      return undefined;
    }
    await this.spread(reply.Message);
    return reply.Message;
  }

  private upload(picture: File): Promise<ServiceResponse | undefined> {
    const form = new FormData();
    form.append('name', 'Hello');
    form.append('File', picture, picture.name);
    const request = this.loading.during(firstValueFrom(this.auth.uploadFile(form)));
    return request.catch((failure: unknown) =>
      failure instanceof CancelledError ? undefined : { Message: failureOf(failure) },
    );
  }

  /** The menu reads the user's profile again when a lead offer was answered. */
  private async spread(ProfilePic: string | undefined): Promise<void> {
    const profile = this.globals.UserProfile;
    if (profile) await this.globals.saveUserProfile({ ...profile, ProfilePic });
    this.cache.clear();
    this.events.setActionTakenOnOfferLeads(LeadOfferAction.ACCEPT);
  }

  private refuse(reason: string): Promise<void> {
    return this.alerts.showError(this.translation.translate(reason));
  }
}
