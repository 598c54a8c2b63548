import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '#core/environment/environment';
import type { UserRecord } from '#core/models/user-record';
import { GlobalService } from '#core/state/global.service';
import { HttpService } from './http.service';

const user: UserRecord = {
  UserName: 'ann@demo.test',
  Password: 'token',
  OrgName: 'DEMO',
  OrgDisplayName: 'Demo Homes',
  Identifier: 'device',
  DeviceType: 2,
  DeviceOs: 2,
  Ver: '1',
  Language: 0,
  Role: 1,
  IsManager: true,
};

describe('HttpService', () => {
  let http: HttpService;
  let service: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    http = TestBed.inject(HttpService);
    service = TestBed.inject(HttpTestingController);
  });

  const sent = (endpoint: string) =>
    service.expectOne(environment.SERVICE_BASE_URL + endpoint).request;

  it('lays the signed-in user over the body', () => {
    TestBed.inject(GlobalService).User = user;
    void http.postRequestPromise('AddLeads', { Language: 3, Name: 'Bo' });
    expect(sent('AddLeads').body).toEqual({ ...user, Ver: environment.appVersion, Name: 'Bo' });
  });

  it('sends the body alone while nobody is signed in', () => {
    void http.postRequestPromise('AddLeads', { Name: 'Bo' });
    expect(sent('AddLeads').body).toEqual({ Name: 'Bo' });
  });

  it('sends a stream’s request at each subscription, with the user of that moment', () => {
    const request = http.postRequest('AgentList');
    service.expectNone(() => true);
    TestBed.inject(GlobalService).User = user;
    request.subscribe();
    expect(sent('AgentList').body).toMatchObject({ UserName: user.UserName });
  });

  it('puts the user behind the fields of a form, once for each request', () => {
    TestBed.inject(GlobalService).User = user;
    const form = new FormData();
    form.append('name', 'Hello');
    form.append('File', new File(['picture'], 'me.jpg'));
    const upload = http.postRequestFormData('UploadProfilePhoto', form);
    upload.subscribe().unsubscribe();
    upload.subscribe();

    const [, second] = service.match(() => true);
    const body = second!.request.body as FormData;
    expect([...body.keys()]).toEqual(['name', 'File', ...Object.keys(user)]);
    expect((body.get('File') as File).name).toBe('me.jpg');
    expect(body.get('IsManager')).toBe('true');
  });

  it('sends a bearer token with nothing but the version', () => {
    TestBed.inject(GlobalService).User = user;
    void http.postRequestJWTPromise('authenticatejwt', { token: 'abc', Ver: '9' });
    const request = sent('authenticatejwt');
    expect(request.headers.get('Authorization')).toBe('Bearer abc');
    expect(request.body).toEqual({ Ver: '9' });
  });
});
