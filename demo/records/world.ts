import type { EventEmitter } from 'node:events';
import { type Notice, makeNotices } from './notices';
import { type Organisation, makeOrganisations } from './organisation';
import { Offers } from './offers';
import { type People, type Person, makePeople } from './people';
import { type Project, makeProjects } from './project';
import type { Session } from './sessions';
import type { Unit } from './unit';
import { Units } from './units';
import { Uploads } from './uploads';

/** Everything that the demo knows. A reset throws it away and makes a new one. */
export class World {
  readonly people: People = makePeople();
  readonly organisations: Map<string, Organisation> = makeOrganisations(Date.now());
  readonly projects: Map<string, Project> = new Map(makeProjects().map((p) => [p.id, p]));
  readonly uploads = new Uploads();
  readonly offers = new Offers(this.people);
  readonly units: Units;
  private readonly notices = new Map<string, Notice[]>();

  /** `events` emits "unit" with each unit that changed. */
  constructor(events: EventEmitter<{ unit: [Unit] }>) {
    this.units = new Units(this.projects, this.people, (unit) => events.emit('unit', unit));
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

  noticesOf({ person, organisation }: Session): Notice[] {
    const key = `${organisation.code}/${person.signIn}`;
    const known = this.notices.get(key);
    const notices = known ?? makeNotices(person, organisation, this.projectsOf(organisation));
    this.notices.set(key, notices);
    return notices;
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
