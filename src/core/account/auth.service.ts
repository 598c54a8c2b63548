import { inject, Injectable } from '@angular/core';
import { firstValueFrom, Subject, type Observable } from 'rxjs';
import { AuthEndpointNames, PushTokenEndpoints } from '#core/constants/endpoints/account-endpoints';
import type { ResponseCode } from '#core/constants/response-code';
import { TwoFactorMode, type LoginEvent } from '#core/constants/user-codes';
import { environment } from '#core/environment/environment';
import { HttpService } from '#core/http/http.service';
import type { ServiceResponse } from '#core/models/service-response';
import type { NotificationSettings } from '#core/models/user-record';
import { Chat } from '#core/platform/chat';
import { SharedSession } from '#core/platform/shared-session';
import { CacheService } from '#core/state/cache.service';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { Stored } from '#core/state/store-table';
import { BackgroundRequest } from './background-request';
import { chatFacts } from './chat-registration';
import type {
  EmailSettingsReply,
  NotificationSettingsReply,
  OtpSubmission,
  PasswordChangeReply,
  PasswordResetReply,
  ProspectModeReply,
  ProspectSignIn,
  SignInResult,
} from './sign-in-records';

/** The requests and events of signing in and out and of the user's account. It shows nothing and navigates nowhere. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly http = inject(HttpService);
  private readonly globals = inject(GlobalService);
  private readonly rights = inject(Rights);
  private readonly cache = inject(CacheService);
  private readonly shared = inject(SharedSession);
  private readonly chat = inject(Chat);

  private readonly signedIn = new Subject<boolean>();
  private readonly loginOrLogout = new Subject<LoginEvent>();
  private readonly twoFAEvent = new Subject<ResponseCode>();
  private readonly registration = new BackgroundRequest(() =>
    this.postPushToken(PushTokenEndpoints.ENDPOINT_REGISTER),
  );

  /** @deprecated Use `isLoginOrLogout`: this also emits whenever a stored sign-in is found. */
  readonly authenticationState = this.signedIn.asObservable();

  login(userName: string, password: string, orgCode: string | null): Observable<SignInResult> {
    return this.http.postRequestSkipInterceptor(AuthEndpointNames.authenticate, {
      UserName: userName,
      Password: password,
      OrgName: orgCode,
      LastDateSync: Date.now(),
      Ver: environment.appVersion,
    });
  }

  loginAsProspect(prospect: ProspectSignIn): Promise<SignInResult> {
    return this.postWithoutUser(AuthEndpointNames.authenticate, {
      ...prospect,
      Ver: environment.appVersion,
    });
  }

  /** Signs in with the token that the agent portal puts into the address. */
  loginWithJWT(token: string): Promise<SignInResult> {
    const body = { token, Ver: environment.appVersion };
    return this.http.postRequestJWTPromise(AuthEndpointNames.authenticatejwt, body);
  }

  isProspectEnabled(prospect: ProspectSignIn): Promise<ProspectModeReply> {
    return this.postWithoutUser(AuthEndpointNames.IsProspectModeEnabled, prospect);
  }

  forgotPass(
    userName: string,
    orgCode: string | null,
    language: number,
  ): Observable<PasswordResetReply> {
    const body = { username: userName, orgname: orgCode, language };
    return this.http.postRequestSkipInterceptor(AuthEndpointNames.passwordreset, body);
  }

  register(form: object): Observable<ServiceResponse> {
    return this.http.postRequestSkipInterceptor(AuthEndpointNames.signup, form);
  }

  changePass(passwords: object): Promise<PasswordChangeReply> {
    return this.http.postRequestPromise(AuthEndpointNames.ChangePassword, passwords);
  }

  resetPass(passwords: object): Promise<ServiceResponse> {
    return this.postWithoutUser(AuthEndpointNames.ResetPassword, passwords);
  }

  /** Sends a two-factor code, to end the set-up or to check a sign-in. */
  submitOTP({ type, ...code }: OtpSubmission): Promise<ServiceResponse> {
    const { Confirm2FA, Validate2FA } = AuthEndpointNames;
    return this.http.postRequestPromise(
      type === TwoFactorMode.Confirm ? Confirm2FA : Validate2FA,
      code,
    );
  }

  /** Sends the user's photo. */
  uploadFile(form: FormData): Observable<ServiceResponse> {
    return this.http.postRequestFormData(AuthEndpointNames.UploadProfilePhoto, form);
  }

  getemailsetting(): Observable<EmailSettingsReply> {
    return this.http.postRequest(AuthEndpointNames.GetEmailSettings);
  }
  setemailsetting(settings: object): Observable<ServiceResponse> {
    return this.http.postRequest(AuthEndpointNames.SetEmailSettings, settings);
  }
  getnotificationsetting(): Observable<NotificationSettingsReply> {
    return this.http.postRequest(AuthEndpointNames.GetNotificationSettings);
  }
  setnotificationsetting(settings: NotificationSettings): Observable<ServiceResponse> {
    return this.http.postRequest(AuthEndpointNames.SetNotificationSettings, settings);
  }

  /** Tells the service where push messages reach this device. Not for prospects and inside the agent portal. */
  async registerFCMToken(): Promise<void> {
    if (!this.globals.fromPelwick && !this.rights.isProspect()) await this.registration.send();
  }

  /** Ends push messages to this device. Not after a sign-in by a token of the start address. */
  async deRegisterFCMToken(): Promise<ServiceResponse | undefined> {
    if (this.globals.accessToken) return undefined;
    return this.postPushToken(PushTokenEndpoints.ENDPOINT_DEREGISTER);
  }

  /** Registers the user with the chat. */
  async registerIntercom(): Promise<void> {
    const user = await this.globals.dbget(Stored.User);
    const organisation = await this.globals.dbget(Stored.orgSettings);
    if (!user?.UserName) return;
    await this.chat.signIn(user.UserName).catch(() => undefined);
    await this.chat.update(chatFacts(user, organisation)).catch(() => undefined);
  }

  /** Signs out: removes the user from memory, and from the store all but what survives a sign-out. */
  async logout(): Promise<true> {
    await this.forgetUser();
    this.cache.clear();
    // Neither push nor chat may delay a sign-out.
    this.deRegisterFCMToken().catch(() => undefined);
    this.setAuthState(false);
    if (this.globals.isIntercomApplicable()) this.chat.signOut().catch(() => undefined);
    return true;
  }

  /** Forgets the user here and in the store, and tells the other tabs. */
  async forgetUser(): Promise<void> {
    this.clearUserData();
    // Another tab may have signed the next user in.
    if (!this.shared.isCurrent()) return;
    await this.globals.dbClearNotAll();
    this.shared.tell();
  }

  clearUserData(): void {
    this.globals.User = undefined;
    this.globals.UserProfile = undefined;
    this.globals.twoFactorConfig = undefined;
    this.globals.loginCode = undefined;
    this.globals.hasInternalAccess = false;
  }

  /** The stored sign-in token; fails when the store does. */
  async checkToken(): Promise<string | undefined> {
    const token = await this.globals.dbget(Stored.authToken);
    if (token) this.setAuthState(true);
    return token;
  }
  /** Whether somebody is signed in, and owes no second factor. */
  async isAuthenticated(): Promise<boolean> {
    return !!(await this.checkToken()) && !this.globals.owesSecondFactor;
  }
  setAuthState(signedIn: boolean): void {
    this.signedIn.next(signedIn);
  }

  /** Announces a sign-in or sign-out. */
  setLoginOrLogout(event: LoginEvent): void {
    this.loginOrLogout.next(event);
  }
  isLoginOrLogout(): Observable<LoginEvent> {
    return this.loginOrLogout.asObservable();
  }

  /** Asks for a second factor: its set-up, a code, or a new code after a while. */
  setTwoFAEvent(code: ResponseCode): void {
    this.twoFAEvent.next(code);
  }
  onTwoFAEvent(): Observable<ResponseCode> {
    return this.twoFAEvent.asObservable();
  }

  private postWithoutUser<T extends ServiceResponse>(endpoint: string, body: object): Promise<T> {
    return firstValueFrom(this.http.postRequestSkipInterceptor<T>(endpoint, body));
  }

  private async postPushToken(endpoint: string): Promise<ServiceResponse | undefined> {
    const token = await this.globals.dbget(Stored.pushToken);
    if (!token) return undefined; // browsers have none
    return this.http.postRequestPromise(endpoint, { token });
  }
}
