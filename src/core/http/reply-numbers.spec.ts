import { readNumbers } from './reply-numbers';

it('takes numbers that came as texts for numbers, but no ids, phones or formatted amounts', () => {
  const reply = {
    Count: '1',
    showESignIn: '0',
    Discounts: [{ ApplyDefault: '0' }],
    MenuSettings: { HideSP: '0' },
    AllowEdit: '0',
    Tasks: [{ Bookmarked: '0' }],
    Values: [{ SelectedMin: '0', SelectedMax: '0' }],
    Units: [{ Id: '5', Mobile: '91234567', Price: '1000.50', Discount: '$1,000', Required: '0' }],
  };
  readNumbers(reply);
  expect(reply).toEqual({
    Count: 1,
    showESignIn: 0,
    Discounts: [{ ApplyDefault: 0 }],
    MenuSettings: { HideSP: 0 },
    AllowEdit: 0,
    Tasks: [{ Bookmarked: 0 }],
    Values: [{ SelectedMin: 0, SelectedMax: 0 }],
    Units: [{ Id: '5', Mobile: '91234567', Price: 1000.5, Discount: '$1,000', Required: 0 }],
  });
});

it('leaves texts alone that a number would shorten or round', () => {
  const lead = { Priority: '007', Type: '12345678901234567890' };
  readNumbers(lead);
  expect(lead).toEqual({ Priority: '007', Type: '12345678901234567890' });
});
