import type { EventEmitter } from 'node:events';
import { addBallots } from './ballot-cases';
import { Ballots } from './ballots';
import { Bookings } from './bookings';
import { hasInterestCases } from './interest-cases';
import { Interests } from './interests';
import { Leads } from './leads';
import { type Notice, makeNotices } from './notices';
import { Offers } from './offers';
import { type Organisation, makeOrganisations } from './organisation';
import { type People, type Person, makePeople } from './people';
import { type Project, makeProjects } from './project';
import { Reports } from './reports';
import type { Session } from './sessions';
import type { Unit } from './unit';
import { Units } from './units';
import { Uploads } from './uploads';

/** All data of the demo. A reset replaces it. */
export class World {
  readonly people: People = makePeople();
  readonly projects: Map<string, Project> = new Map(makeProjects().map((p) => [p.id, p]));
  readonly organisations = makeOrganisations(Date.now(), [...this.projects.values()]);
  readonly uploads = new Uploads();
  readonly offers = new Offers(this.people);
  readonly ballots = new Ballots();
  readonly units: Units;
  readonly bookings: Bookings;
  private readonly interests = new Map<string, Interests>();
  private readonly leads = new Map<string, Leads>();
  private readonly reports = new Map<string, Reports>();
  private readonly notices = new Map<string, Notice[]>();

  /** `events` emits "unit" with each unit that changed. */
  constructor(events: EventEmitter<{ unit: [Unit] }>) {
    this.units = new Units(this.projects, this.people, (unit) => events.emit('unit', unit));
    this.bookings = new Bookings(this.projects, this.people, this.units);
    // At once, since every reply about a unit counts its ballots.
    const demo = this.organisations.get('DEMO')!;
    for (const project of this.projectsOf(demo))
      addBallots(this.ballots, project, () => this.units.of(project), this.leadsOf(demo).all);
  }

  /** The own projects of an organisation. */
  projectsOf({ code }: Organisation): Project[] {
    return [...this.projects.values()].filter((project) => project.organisation === code);
  }

  /** The marketplace, the same for every organisation. */
  get listings(): Project[] {
    return [...this.projects.values()].filter((project) => project.listing);
  }

  /** A project that this session may see: an own one or one of the marketplace. */
  project(id: unknown, { organisation }: Session): Project | undefined {
    const project = this.projects.get(String(id));
    return project?.listing || project?.organisation === organisation.code ? project : undefined;
  }

  /** A unit of such a project. */
  unit(id: unknown, session: Session): Unit | undefined {
    const unit = this.units.find(String(id));
    return unit && this.project(unit.project.id, session) ? unit : undefined;
  }

  /** The leads and tasks of an organisation, made when they are first asked for. */
  leadsOf(organisation: Organisation): Leads {
    const { code } = organisation;
    const { all, portal } = this.people;
    const agents = all.filter((one) => one !== portal && one.organisations.includes(code));
    const leads = this.leads.get(code) ?? new Leads(code, this.projectsOf(organisation), agents);
    this.leads.set(code, leads);
    return leads;
  }

  /** The unit interests of an organisation; only Harbour One has some to begin with. */
  interestsOf(organisation: Organisation): Interests {
    const known = this.interests.get(organisation.code);
    if (known) return known;
    const harbour = this.projectsOf(organisation).find(({ number }) => number === 1);
    const units = harbour ? this.units.of(harbour) : [];
    const wanted = units.filter(hasInterestCases);
    const interests = new Interests(wanted, this.leadsOf(organisation), this.units.changed);
    this.interests.set(organisation.code, interests);
    return interests;
  }

  noticesOf(session: Session): Notice[] {
    const { person, organisation } = session;
    const key = `${organisation.code}/${person.agent}`;
    const known = this.notices.get(key);
    const [projects, leads] = [this.projectsOf(organisation), this.leadsOf(organisation).all];
    const notices = known ?? makeNotices(session, projects, leads);
    this.notices.set(key, notices);
    return notices;
  }

  reportsOf({ person, organisation }: Session): Reports {
    const key = `${organisation.code}/${person.signIn}`;
    const reports = this.reports.get(key) ?? new Reports(this.projectsOf(organisation));
    this.reports.set(key, reports);
    return reports;
  }

  /** The colleagues whose work a person sees, the person first. */
  teamOf({ person, organisation }: Session): Person[] {
    const agents = organisation.code === 'DEMO' ? person.team : [person.agent];
    return agents.flatMap((agent) => this.people.all.find((p) => p.agent === agent) ?? []);
  }

  close(): void {
    this.units.close();
  }
}
