import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { flag, id, listOf, nullable, text } from '../contract/kinds';
import { LANGUAGES, dictionary } from '../records/dictionary';
import { settingOf } from '../records/organisation';
import { settingsLists } from '../records/settings-lists';
import { twoFactorConfig } from './account-rules';
import { rawProject } from './project-record';

const GROUPS = ['North', 'South'];

/** The settings lists and switches, sent together whenever one of them is new to the app. */
const everything = ({ world, session, language }: Call) => ({
  AppLocale: dictionary(language),
  ...settingsLists(session.organisation, world.teamOf(session)),
});

/** The switches, with the language that the user works in. */
const setting = ({ session: { organisation, prospect }, language }: Call) => ({
  ...settingOf(organisation, prospect),
  PreferredLanguageCode: String(language),
});

/** What the account itself has to be told with each sync. */
function accountNews({ session: { person, prospect } }: Call): Reply {
  if (prospect) return {};
  if (person.notice === 'outdated')
    return { Code: '3', Message: 'This version of Norvale is too old. Please update the app.' };
  if (person.notice === 'expired') return { PasswordExpired: true };
  if (person.notice === 'expires soon')
    return {
      PasswordWarning: true,
      PasswordWarningMessage: 'Your password will expire in 5 days.',
    };
  if (person.owes === '20') return { Code: '20', TwoFactorConfig: twoFactorConfig(person) };
  return person.owes ? { Code: person.owes } : {};
}

/** Projects that the app holds but should not, and the other way round. */
function projectNews(held: string[], { world, session }: Call): Reply {
  const own = world.projectsOf(session.organisation);
  const ListPropertiesToRemove = held.filter((one) => !own.some((project) => project.id === one));
  const ListNewProperties = own.filter((project) => !held.includes(project.id)).map(rawProject);
  return {
    ...(ListPropertiesToRemove.length && { ListPropertiesToRemove }),
    ...(ListNewProperties.length && { ListNewProperties }),
  };
}

/** Sources and campaigns name the projects that they belong to as JSON text; empty means all. */
const choice = (Id: number, Value: string, projects: string[] = [], InActive = false) => ({
  Id,
  Value,
  InActive,
  Attribute: projects.length ? JSON.stringify(projects) : '',
});

/** Dictionary, sync, and the lists to choose from. */
export const settings = {
  AppSettingsLocale: signedIn({ IsMarketplace: flag }, (_, call) => ({
    ...everything(call),
    Language: LANGUAGES,
    Settings: setting(call),
  })),
  SyncSettings: signedIn(
    { LastDateSync: nullable(text), ListPropertyIds: listOf(id), IsSyncPropertyList: flag },
    ({ LastDateSync, ListPropertyIds, IsSyncPropertyList }, call) => {
      const stale = Number(LastDateSync ?? 0) < call.session.organisation.changed;
      return {
        ...accountNews(call),
        ...(IsSyncPropertyList && projectNews(ListPropertyIds, call)),
        ...(stale && {
          LocaleSettings: { ...everything(call), LoginLocale: dictionary(call.language) },
          Setting: setting(call),
        }),
      };
    },
  ),
  AccessProperties: signedIn({}, (_, { world, session }) => ({
    PropertyList: world
      .projectsOf(session.organisation)
      .slice(0, 8)
      .map(({ id: Id, name: Name }, i) => ({ Id, Name, AdditionalInfo: GROUPS[i % 2] })),
  })),
  AgentList: signedIn({}, (_, { world, session }) => ({
    AgentLists: world
      .teamOf(session)
      .map(({ agent, name }) => ({ Id: agent, FullName: name, IsActive: true })),
  })),
  GetAllSources: signedIn({}, () => ({
    Source: [
      choice(1, 'Portal'),
      choice(2, 'Social ads'),
      choice(3, 'Walk-in'),
      choice(4, 'Referral'),
      choice(5, 'Old fair', [], true),
    ],
  })),
  GetAllCampaigns: signedIn({}, (_, { world, session }) => {
    const own = world.projectsOf(session.organisation).map((project) => project.id);
    return {
      Campaign: [
        choice(1, 'Launch', own.slice(0, 2)),
        choice(2, 'Spring'),
        choice(3, 'Roadshow', own.slice(2, 3)),
      ],
    };
  }),
};
