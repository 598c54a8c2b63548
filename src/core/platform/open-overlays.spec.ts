import { TestBed } from '@angular/core/testing';
import { OpenOverlays } from './open-overlays';

it.each([
  ['open', ''],
  ['still opening', 'overlay-hidden'],
])('a modal that is %s closes with what is above it, not with what is below', (_, hidden) => {
  const closed: string[] = [];
  const [, modal] = ['page’s modal', 'modal', 'search'].map((name, index) => {
    const element = document.createElement('ion-modal');
    element.style.zIndex = String(index + 1);
    Object.assign(element, { dismiss: () => closed.push(name) });
    return document.body.appendChild(element);
  });
  modal!.className = hidden;

  TestBed.inject(OpenOverlays).closeAbove(modal!);
  document.body.replaceChildren();
  expect(closed).toEqual(['search']);
});
