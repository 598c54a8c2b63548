import { projectFacts } from './project-facts';

describe('projectFacts', () => {
  const project = { Id: 1, Name: 'Harbour One', Country: 'Singapore', PropertyType: 'Apartment' };
  const texts = (more: object) =>
    projectFacts({ ...project, ...more }, (key) => `[${key}]`).map(
      ({ value, text }) => `${value} ${text}`,
    );
  const known = ['[lbl_Type] Apartment', '[txt_country] Singapore'];

  it('puts what the organisation adds after the known facts, even without a value', () => {
    const own = [{ Label: 'Architect', Value: 'Studio Lark' }, { Label: 'Builder' }];
    expect(texts({ NumberOfUnits: 0, Tenure: '', InfoCustomJson: JSON.stringify(own) })).toEqual([
      ...known,
      'Architect Studio Lark',
      'Builder ',
    ]);
  });

  it.each(['', null, 'null', '{}', 'Architect: Studio Lark'])('does without "%s"', (json) => {
    expect(texts({ InfoCustomJson: json })).toEqual(known);
  });
});
