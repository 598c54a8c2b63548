import {
  type Call,
  type Reply,
  bearer,
  either,
  open,
  signedIn,
  upload,
} from '../contract/endpoint';
import {
  anyRecord,
  file,
  flag,
  id,
  language,
  listOf,
  nullable,
  number,
  oneOf,
  optional,
  text,
} from '../contract/kinds';
import { dictionary } from '../records/dictionary';
import { settingOf } from '../records/organisation';
import { PIN, PORTAL_TOKEN, type Person, initials } from '../records/people';
import { type Session, tokenOf } from '../records/sessions';
import { passwordFault, refuse, twoFactorConfig } from './account-rules';

/** Null in a form field that nobody touched. */
const typed = nullable(text);
const prospect = { UserType: optional(oneOf(4)), UserName: text, Password: text };

/** The data in the reply to every accepted sign-in. */
function welcome({ person, organisation }: Session, { world }: Call): Reply {
  return {
    Code: person.owes ?? '0',
    Token: tokenOf(person, organisation),
    Setting: settingOf(organisation),
    Custom: optionsOf(person, world),
    Language: 0,
    ...(person.owes === '20' && { TwoFactorConfig: twoFactorConfig(person) }),
  };
}

const optionsOf = (person: Person, world: Call['world']) =>
  person.organisations.map((code) => ({
    Key: code,
    Value: world.organisations.get(code)?.name ?? code,
  }));

/** The user with this name, in the given organisation or in their only one. */
function authenticate(name: string, password: string, org: string | null, call: Call): Reply {
  const person = call.world.people.all.find((p) => p.signIn === name.trim().toLowerCase());
  if (!person || person.password !== password)
    return { Code: '10', Message: 'The e-mail or the password is not right.' };
  const only = person.organisations.length === 1 ? person.organisations[0] : undefined;
  const code = org || only;
  if (!code)
    return {
      Code: '11',
      Message: 'Please choose an organisation.',
      Custom: optionsOf(person, call.world),
    };
  const organisation = person.organisations.includes(code) && call.world.organisations.get(code);
  if (!organisation) return { Code: '10', Message: 'You have no account in this organisation.' };
  return welcome({ person, organisation, prospect: false }, call);
}

function prospectWelcome(code: string | null, { world }: Call): Reply {
  const organisation = world.organisations.get(code ?? '');
  if (organisation?.code !== 'DEMO')
    return refuse('This organisation has no entrance for visitors.');
  return { Token: 'visitor', Setting: settingOf(organisation, true), Custom: [], Language: 0 };
}

const checkPin = ({ Pin }: { Pin: string }, { session }: Call): Reply => {
  if (Pin !== PIN) return { Code: '1', Message: 'The code is not right.' };
  session.person.owes = undefined;
  return {};
};

/** Sign-in, password, second step and what people set for themselves. */
export const account = {
  authenticate: open(
    {
      ...prospect,
      OrgName: nullable(text),
      LastDateSync: optional(number),
      Ver: id,
    },
    ({ UserType, UserName, Password, OrgName }, call) =>
      UserType === 4
        ? prospectWelcome(OrgName, call)
        : authenticate(UserName, Password, OrgName, call),
  ),
  authenticatejwt: bearer({ Ver: id }, (_, call) => {
    const organisation = call.world.organisations.get('DEMO');
    const person = call.world.people.portal;
    if (call.bearer !== PORTAL_TOKEN || !organisation)
      return refuse('The portal did not recognise you. Please open the app from there again.');
    return {
      ...welcome({ person, organisation, prospect: false }, call),
      UserName: person.signIn,
      OrgName: organisation.code,
    };
  }),
  IsProspectModeEnabled: open(
    { ...prospect, UserType: oneOf(4), OrgName: text },
    ({ OrgName }) => ({
      Value: OrgName === 'DEMO',
      Language: 0,
    }),
  ),
  /** The only reply that is a bare record of keys and texts. */
  LoginLocale: open({ language }, (body) => dictionary(Number(body.language))),
  passwordreset: open(
    { username: text, orgname: optional(nullable(text)), language: optional(nullable(language)) },
    ({ username, orgname }, { world }) => {
      const person = world.people.all.find((p) => p.signIn === username.trim().toLowerCase());
      if (!person) return { Code: '13', Message: 'There is no account with this e-mail.' };
      if (!orgname && person.organisations.length > 1)
        return { Code: '11', OrgNames: optionsOf(person, world) };
      return { Message: 'We have sent you a mail with a link. It works for one hour.' };
    },
  ),
  signup: open(
    {
      Email: text,
      OrgName: typed,
      Name: typed,
      Mobile: typed,
      RegNo: typed,
      privacyPolicy: oneOf(true),
    },
    ({ Email }, { world }) =>
      world.people.all.some((p) => p.signIn === Email.trim().toLowerCase())
        ? refuse('There is an account with this e-mail already.')
        : { Message: 'Thank you. Your organisation will open the account.' },
  ),
  ResetPassword: open(
    { Id: id, Password: text, ConfirmPassword: text },
    ({ Id, Password, ConfirmPassword }, { world }) => {
      const fault = passwordFault(Password, ConfirmPassword);
      const person = world.people.all.find((p) => p.agent === Id);
      if (fault || !person)
        return refuse(fault ?? 'The link has expired. Please ask for a new one.');
      Object.assign(person, { password: Password, passwordsChanged: person.passwordsChanged + 1 });
      return { Message: 'Your password is changed. Please sign in.' };
    },
  ),
  ChangePassword: signedIn(
    { NewPassword: text, ConfirmPassword: text, CurrentPassword: text },
    ({ NewPassword, ConfirmPassword, CurrentPassword }, { session: { person, organisation } }) => {
      if (CurrentPassword !== person.password) return refuse('The current password is not right.');
      const fault = passwordFault(NewPassword, ConfirmPassword);
      if (fault) return refuse(fault);
      person.password = NewPassword;
      person.passwordsChanged += 1;
      if (person.notice !== 'outdated') person.notice = undefined;
      return { Token: tokenOf(person, organisation), Message: 'Your password is changed.' };
    },
  ),
  Confirm2FA: signedIn({ Pin: text }, checkPin),
  Validate2FA: signedIn({ Pin: text }, checkPin),
  UploadProfilePhoto: upload({ name: text, File: file }, ({ File }, { world, session }) => {
    if (!File.type.startsWith('image/')) return refuse('Please choose a picture.');
    session.person.photo = world.uploads.keep(File);
    return { Message: session.person.photo };
  }),
  GetEmailSettings: signedIn({}, (_, { session }) => ({ EmailSetting: session.person.email })),
  SetEmailSettings: signedIn({ EmailSetting: anyRecord }, ({ EmailSetting }, { session }) => {
    session.person.email = EmailSetting;
    return { Message: 'Your signature is saved.' };
  }),
  GetNotificationSettings: signedIn({}, (_, { session }) => ({ ...session.person.push })),
  SetNotificationSettings: signedIn(
    { DisableAlerts: flag, DisableAnnouncements: flag, Property: listOf(id) },
    ({ DisableAlerts, DisableAnnouncements, Property }, { session }) => {
      session.person.push = { DisableAlerts, DisableAnnouncements, Property };
      return { Message: 'Saved.' };
    },
  ),
  RegisterFirebaseToken: signedIn({ token: text }, () => ({})),
  UnRegisterFirebaseToken: either({ token: text }, () => ({})),
  sendEmailDeleteAccount: signedIn({}, () => ({})),
  CheckIn: signedIn({}, (_, { session }) => {
    session.person.online = true;
    return {};
  }),
  CheckOut: signedIn({}, (_, { session }) => {
    session.person.online = false;
    return {};
  }),
  IsOnline: signedIn({}, (_, { session: { person } }) => ({
    AgentLists: [
      {
        Id: person.agent,
        FullName: person.name,
        ShortName: initials(person.name),
        ProfilePic: person.photo,
        IsOnline: person.online,
      },
    ],
  })),
};
