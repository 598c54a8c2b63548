import { documentLinkBase, fillRoute, homeRoute, isAddressOf } from './routes';

describe('routes', () => {
  it('fills placeholders', () => {
    const parameters = [
      { value: 'id', text: 12 },
      { value: 'stackId', text: '$&' },
    ];
    expect(fillRoute('project/:id/stackplan-detail/:stackId', parameters)).toBe(
      'project/12/stackplan-detail/$&',
    );
  });

  it.each([
    ['project/:id/ballots', 'project/12/ballots', true],
    ['project/:id/ballots', 'project//ballots', false],
    ['project/:id/ballots', 'project/12/ballots/3', false],
    ['**', 'home', false],
  ])('%s leads to %s: %s', (route, address, leads) =>
    expect(isAddressOf(route, address)).toBe(leads),
  );

  it('takes the home screen as number or text', () => {
    expect([1, '2', 3, 0, undefined].map(homeRoute)).toEqual([
      'notifications',
      'home',
      'lead-management',
      'project-list',
      'project-list',
    ]);
  });

  it('encodes each value of a document link', () => {
    const user = { OrgName: 'a&b', UserName: 'dana+1@b.sg', Password: 'x/y=' } as never;
    const query = new URLSearchParams(documentLinkBase('', user));
    expect([...query.values()]).toEqual(['a&b', 'dana+1@b.sg', 'x/y=']);
  });
});
