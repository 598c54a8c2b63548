import { AREAS } from '../../e2e/sweep/screens';
import { routes } from './app.routes';
import { modalPages } from './modal-pages';

describe('the table of screens that the sweep walks through', () => {
  const screens = AREAS.flatMap((area) => area.screens);

  it('has every route that an address reaches, and no other', () => {
    const paths = routes.map(({ path }) => path);
    const reachable = paths.slice(0, paths.indexOf('**'));
    expect(screens.flatMap((screen) => screen.routes ?? []).sort()).toEqual(reachable.sort());
  });

  it('has every page that opens as a modal', () => {
    const named = screens.map(({ modal }) => modal).filter((modal) => typeof modal === 'string');
    expect(named.sort()).toEqual(Object.keys(modalPages).sort());
  });
});
