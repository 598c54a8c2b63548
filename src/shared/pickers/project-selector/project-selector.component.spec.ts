import { TestBed } from '@angular/core/testing';
import { Modals } from '#core/modals/modals';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import { NvProjectSelectorComponent } from './project-selector.component';

const haverley = {
  BuyerId: 1,
  PropertyId: 1,
  PropertyName: 'The Haverley',
  StageId: 1,
  StatusId: 5,
};
const quay = { BuyerId: 2, PropertyId: 2, PropertyName: 'Marlow Quay', StageId: 9 };

describe('NvProjectSelectorComponent', () => {
  it('finds a project, shows what is known of its lead and hands it back', async () => {
    const close = vi.fn(() => Promise.resolve(true));
    const globals = {
      getStage: (id: number) => id === 1 && { Name: 'new', IconClass: 'owicon-chevron-red' },
      getLeadStatus: (id?: number) => id === 5 && { Name: 'Hot', Color: '#9c3200' },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Modals, useValue: { close } },
        { provide: GlobalService, useValue: globals },
        { provide: TranslationService, useValue: { translate: (key: string) => key } },
      ],
    });
    const fixture = TestBed.createComponent(NvProjectSelectorComponent);
    fixture.componentRef.setInput('data', [haverley, quay]);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const rows = () => [...page.querySelectorAll<HTMLElement>('[role="radio"]')];
    const words = () =>
      rows().map((row) => row.textContent?.split(/\s+/).filter(Boolean).join(' '));
    expect(words()).toEqual(['The Haverley new Hot', 'Marlow Quay']);
    expect(rows().map((row) => row.querySelectorAll('img, .nv-tag').length)).toEqual([2, 0]);

    const found = new CustomEvent('ionInput', { detail: { value: 'QUAY' } });
    page.querySelector('ion-searchbar')?.dispatchEvent(found);
    await fixture.whenStable();
    expect(words()).toEqual(['Marlow Quay']);
    rows()[0]?.click();
    page.querySelector<HTMLElement>('.nv-tap')?.click();
    expect(close.mock.calls).toEqual([[{ item: quay }]]);
  });
});
