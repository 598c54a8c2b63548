import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { OpenOverlays, OUTLIVES_PAGE } from '#core/platform/open-overlays';
import { closeOverlaysWithTheirPage } from './page-changes';

it('closes the overlays of the old page, also those opened while the next one was loading', async () => {
  const open: object[] = [];
  const closed: string[] = [];
  const show = (name: string, localName: string, { buttons = 0, attribute = '' } = {}) =>
    open.push({
      localName,
      backdropDismiss: true,
      hasAttribute: (asked: string) => asked === attribute,
      querySelectorAll: () => ({ length: buttons }),
      dismiss: () => closed.push(name),
    });
  const meanwhile = () => {
    show('late calendar', 'ion-modal');
    show('the guard’s question', 'ion-alert', { buttons: 2 });
    return true;
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'next', canActivate: [meanwhile], children: [] }]),
      { provide: OpenOverlays, useValue: { all: () => open } },
    ],
  });
  TestBed.runInInjectionContext(closeOverlaysWithTheirPage);

  show('pick list', 'ion-modal');
  show('question', 'ion-alert', { buttons: 2 });
  show('error', 'ion-alert', { buttons: 1 });
  show('second factor', 'ion-modal', { attribute: OUTLIVES_PAGE });
  await TestBed.inject(Router).navigateByUrl('/next');
  expect(closed).toEqual(['pick list', 'question', 'late calendar']);
});
