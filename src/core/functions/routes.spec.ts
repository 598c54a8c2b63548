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

  it('tells whose address it is', () => {
    const ballots = (address: string) => isAddressOf('project/:id/ballots', address);
    expect(['project/12/ballots', 'project/ballots', 'project/12/ballots/3'].map(ballots)).toEqual([
      true,
      false,
      false,
    ]);
  });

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
