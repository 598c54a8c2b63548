import type { ProjectFile } from '#domain/projects/records/project-record';
import { EmailAttachments } from './email-attachments';
import { finishedAddress, projectOfEmail } from './email-payload';

describe('an e-mail', () => {
  it.each([
    ['a@b.co,', 'a@b.co'],
    ['a@b.co\n', 'a@b.co'],
    ['a@b.co', undefined],
    ['a@b ', undefined],
    [' a@b.co;', 'a@b.co'],
    ['a@b.co,c@d.co ', undefined],
  ])('takes %j as the recipient %j', (typed, address) => {
    expect(finishedAddress(typed)).toBe(address);
  });

  const selected = { Id: 'P1', IsFeatured: true };
  it.each([
    ['a share of another project', { propertyId: 'P2' }, selected, selected],
    ['a lead of another project', { buyerId: 'L1', propertyId: 'P2' }, selected, { Id: 'P2' }],
    ['a lead of the same project', { buyerId: 'L1', propertyId: 'P1' }, selected, selected],
    ['a share without a selection', { propertyId: 'P2' }, undefined, { Id: 'P2' }],
    ['a lead without any project', { buyerId: 'L1' }, undefined, undefined],
  ])('finds the project for %s', (_, state, project, expected) => {
    expect(projectOfEmail(state, project)).toEqual(expected);
  });

  it('offers the files that may be shared by title, and asks for them once', async () => {
    const files = Object.freeze([
      { Id: 1, Title: 'Gamma' },
      { Id: 2 },
      { Id: 3, Title: 'alpha' },
      { Id: 4, Title: 'Beta', RestrictShare: true },
    ] as ProjectFile[]);
    const fetch = vi.fn(() => Promise.resolve(files));
    const attachments = new EmailAttachments({ Id: 'P1' });
    await attachments.allAttachments(fetch);
    expect((await attachments.allAttachments(fetch)).map(({ Id }) => Id)).toEqual([3, 1, 2]);
    expect(fetch).toHaveBeenCalledOnce();
  });

  it('keeps what the list of files lacks, but nothing that may not be shared', () => {
    const [brochure, internal] = [{ Id: 1 }, { Id: 2, RestrictShare: true }] as ProjectFile[];
    const [picture, plan] = [{ Id: 'view' }, { Id: 'plan', RestrictShare: true }] as ProjectFile[];
    const project = { Id: 'P1', ListFiles: [brochure!, internal!] };
    const attachments = new EmailAttachments(project, [picture!, plan!, { Id: 2 } as ProjectFile]);
    expect(attachments.withTicked([brochure!])).toEqual([picture, brochure]);
  });
});
