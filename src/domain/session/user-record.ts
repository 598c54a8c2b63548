import { inject, Injectable } from '@angular/core';
import type { UserType } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import type { Id } from '#core/models/id';
import type { UserRecord } from '#core/models/user-record';
import { Device } from '#core/platform/device';

/** Who signed in. A prospect has neither name nor token. */
export interface SignedInUser {
  UserName?: string;
  Token?: string;
  OrgName: string;
  OrgDisplayName?: string;
  Language: Id;
  UserType?: UserType;
}

/** Makes the record by which the web service knows user and device. */
@Injectable({ providedIn: 'root' })
export class UserRecordMaker {
  private readonly device = inject(Device);

  async make({ Token, ...user }: SignedInUser): Promise<UserRecord> {
    return {
      ...user,
      Password: Token,
      Identifier: await this.device.deviceId().catch(() => ''),
      DeviceType: this.device.type,
      DeviceOs: this.device.os,
      Ver: environment.appVersion,
    };
  }
}
