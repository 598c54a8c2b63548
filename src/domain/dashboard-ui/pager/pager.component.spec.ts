import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LoadingService } from '#core/feedback/loading.service';
import { FilterService } from '#domain/leads/filter.service';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';
import { NvPagerComponent } from './pager.component';

const [A, B, C] = ['A', 'B', 'C'].map((Name) => ({ Id: Name, Name }));

describe('NvPagerComponent', () => {
  const pickOne = vi.fn();
  const allProjects = vi.fn();
  const handleError = vi.fn();

  async function show() {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: PickListService, useValue: { pickOne } },
        { provide: FilterService, useValue: { allProjects } },
        { provide: LoadingService, useValue: { whileReading: (task: unknown) => task } },
        { provide: ErrorHandler, useValue: { handleError } },
      ],
    });
    const fixture = TestBed.createComponent(NvPagerComponent);
    const element = fixture.nativeElement as HTMLElement;
    const told: string[] = [];
    fixture.componentInstance.selectionChanged.subscribe(({ Name }) => told.push(Name));
    const set = (name: string, value: unknown) => {
      fixture.componentRef.setInput(name, value);
      return fixture.whenStable();
    };
    const tap = (selector: string) => {
      element.querySelector<HTMLElement>(selector)?.click();
      return fixture.whenStable();
    };
    await set('data', [B, C]);
    return { told, set, tap, text: () => element.textContent.trim() };
  }

  it('steps through its list, and emits every change but those of its input', async () => {
    const { told, set, tap, text } = await show();
    await tap('.owicon-arrow-left');
    await tap('.owicon-arrow-right');
    await set('selected', C);
    expect([text(), told]).toEqual(['C (2 of 2)', ['B', 'C', 'B']]);

    await set('data', []);
    await set('data', [A, B, C]);
    expect([text(), told.slice(3)]).toEqual(['A (1 of 3)', ['A']]);
  });

  it('marks the shown project in the picker, and shows one outside its list without a position', async () => {
    const { told, tap, text } = await show();
    allProjects.mockResolvedValue([A, B, C]);
    pickOne.mockResolvedValue({ value: 'A', text: 'A' });
    await tap('.shown');
    await vi.waitFor(() => expect(text()).toBe('A'));
    expect(pickOne.mock.lastCall?.[0]).toMatchObject(
      [false, true, false].map((checked) => ({ checked })),
    );

    await tap('.owicon-arrow-right');
    expect(told).toEqual(['B', 'A', 'B']);
  });

  it('opens no picker when the projects can’t be loaded', async () => {
    const { tap } = await show();
    allProjects.mockRejectedValue(new Error('offline'));
    await tap('.shown');
    await vi.waitFor(() => expect(handleError).toHaveBeenCalledOnce());
    expect(pickOne).not.toHaveBeenCalled();
  });
});
