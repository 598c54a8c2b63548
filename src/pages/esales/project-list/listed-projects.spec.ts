import { TestBed } from '@angular/core/testing';
import { NotificationService } from '#core/feedback/notification.service';
import { ProjectService } from '#domain/projects/project.service';
import type { ProjectRecord } from '#domain/projects/records/project-record';
import { ListedProjects } from './listed-projects';

const projects: ProjectRecord[] = [
  { Id: 1, Name: 'Quay', LaunchDateNewDT: '2026-01-01' },
  { Id: 2, Name: 'Hill', LaunchDateNewDT: '2027-01-01' },
  { Id: 3, Name: 'Yard', LaunchDateNewDT: '2025-01-01' },
];
const failure = () => Promise.reject(new Error('no network'));

describe('ListedProjects', () => {
  const getInternalListingrojects = vi.fn();
  const filterProjectList = vi.fn();
  const showError = vi.fn();
  let list: ListedProjects;

  beforeEach(() => {
    getInternalListingrojects.mockReset().mockResolvedValue(projects);
    filterProjectList.mockReset().mockResolvedValue({ Code: '0', PropertyIdResults: ['3', 1, 99] });
    showError.mockReset();
    const service = { getInternalListingrojects, filterProjectList };
    TestBed.configureTestingModule({
      providers: [
        ListedProjects,
        { provide: ProjectService, useValue: service },
        { provide: NotificationService, useValue: { showError } },
      ],
    });
    list = TestBed.inject(ListedProjects);
  });

  const shown = () => list.allProjectList().map(({ Id }) => Id);

  it('loads all projects before the first filter applies, and only then', async () => {
    await list.load({ Location: [1] });
    expect(shown()).toEqual([1, 3]);
    await list.load({ Location: [2] });
    expect(getInternalListingrojects).toHaveBeenCalledOnce();
    expect(filterProjectList).toHaveBeenLastCalledWith({ Filter: { Location: [2] } });
  });

  it('shows the newest load, not the last reply', async () => {
    let answer!: (reply: object) => void;
    filterProjectList.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const filtered = list.load({ Location: [1] });
    await list.load();
    answer({ Code: '0', PropertyIdResults: [1] });
    await filtered;
    expect(shown()).toEqual([2, 1, 3]);

    const late = list.load();
    list.clear();
    await late;
    expect(list.isLoading()).toBe(true);
  });

  it('reports a failed request, and an empty list only when it is one', async () => {
    filterProjectList.mockResolvedValueOnce({ Code: '0' }).mockImplementation(failure);
    await list.load({ Location: [1] });
    expect(list.zeroStateData()).toMatchObject({ title: 'lbl_ZeroStateProjects', actionType: 1 });
    await list.load({ Location: [2] });
    expect([shown(), list.failed(), list.zeroStateData()]).toEqual([[], true, undefined]);
    expect(showError).toHaveBeenCalledExactlyOnceWith('Error when filter project');

    list.clear();
    getInternalListingrojects.mockImplementation(failure);
    await list.load();
    expect([list.failed(), list.zeroStateData()]).toEqual([true, undefined]);
    expect(showError).toHaveBeenLastCalledWith('lbl_ErrorLoadProjectList');

    getInternalListingrojects.mockResolvedValue([]);
    await list.load();
    expect(list.zeroStateData()).toEqual({ titleIcon: 'owicon-condo', title: 'lbl_NoProjects' });
  });
});
