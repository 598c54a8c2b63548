import { type Call, type Reply, signedIn } from '../contract/endpoint';
import { flag, id, listOf, nullable, text } from '../contract/kinds';
import { LANGUAGES, dictionary } from '../records/dictionary';
import { CAMPAIGNS, type Origin, SOURCES, attributeOf } from '../records/lead-sources';
import { settingOf } from '../records/organisation';
import { settingsLists } from '../records/settings-lists';
import { twoFactorConfig } from './account-rules';
import { rawProject } from './project-record';

const GROUPS = ['North', 'South'];

/** The settings lists and switches, sent together whenever one of them is new to the app. */
const everything = ({ world, session, language }: Call) => ({
  AppLocale: dictionary(language),
  ...settingsLists(
    session.organisation,
    world.teamOf(session),
    world.projectsOf(session.organisation),
  ),
});

/** The switches, with the language that the user works in. */
const setting = ({ session: { organisation, prospect }, language }: Call) => ({
  ...settingOf(organisation, prospect),
  PreferredLanguageCode: String(language),
});

/** What each sync says about the account itself. */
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

/** Projects that the app has but should not, and the other way round. */
function projectNews(cached: string[], { world, session }: Call): Reply {
  const own = world.projectsOf(session.organisation);
  const ListPropertiesToRemove = cached.filter((one) => !own.some((project) => project.id === one));
  const ListNewProperties = own
    .filter((project) => !cached.includes(project.id))
    .map((project) => rawProject(project));
  return {
    ...(ListPropertiesToRemove.length && { ListPropertiesToRemove }),
    ...(ListNewProperties.length && { ListNewProperties }),
  };
}

/** Sources or campaigns, each with the projects that it belongs to. */
const origins = (list: Origin[], { world, session }: Call) =>
  list.map((origin) => ({
    Id: origin.id,
    Value: origin.name,
    InActive: !!origin.inactive,
    Attribute: attributeOf(origin, world.projectsOf(session.organisation)),
  }));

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
  GetAllSources: signedIn({}, (_, call) => ({ Source: origins(SOURCES, call) })),
  GetAllCampaigns: signedIn({}, (_, call) => ({ Campaign: origins(CAMPAIGNS, call) })),
};
