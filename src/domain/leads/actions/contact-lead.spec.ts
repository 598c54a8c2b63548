import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TaskType } from '#core/constants/task-codes';
import { CommunicationService } from '#core/events/communication.service';
import { NotificationService } from '#core/feedback/notification.service';
import { Sharing } from '#core/sharing/sharing';
import { GlobalService } from '#core/state/global.service';
import { LeadService } from '../lead.service';
import { contactLead, type ContactOptions } from './contact-lead';

const dana = { BuyerId: 'L1', PropertyId: 'P1', Mobile: '+65 81234567', Email: 'dana@x.test' };
const { Phone, WhatsApp, Email } = TaskType;
const ofDashboard = { offersTemplates: true, filesOnlyPlacedCalls: true };

function setUp(options: ContactOptions, ExtCallEnabled: boolean) {
  const steps: string[] = [];
  const logs =
    (name: string) =>
    (_: string, __: string, ___: number, ...rest: string[]) =>
      steps.push([name, ...rest].filter(Boolean).join(' '));
  TestBed.configureTestingModule({
    providers: [
      { provide: ElementRef, useValue: {} },
      {
        provide: LeadService,
        useValue: { addtaskAsync: logs('log'), addTaskAwait: logs('place') },
      },
      { provide: Sharing, useValue: { act: (_: number, to: string) => steps.push(`open ${to}`) } },
      { provide: NotificationService, useValue: { showActionSheet: () => steps.push('sheet') } },
    ],
  });
  const globals = TestBed.inject(GlobalService);
  globals.orgSettings = { ExtCallEnabled };
  globals.DefaultActionTaskTitle = [{ Id: '13', Name: 'Rang' }];
  return { steps, contact: TestBed.runInInjectionContext(() => contactLead(options)) };
}

it.each([
  ['a dialled call', Phone, {}, false, ['log Rang K1', 'open +65 81234567']],
  ['a dialled call of the dashboard', Phone, ofDashboard, false, ['log Rang', 'open +65 81234567']],
  ['a call that the server places', Phone, ofDashboard, true, ['place Rang K1']],
  ['a message', WhatsApp, {}, true, ['log K1', 'open +65 81234567']],
  ['a message with templates', WhatsApp, ofDashboard, false, ['log', 'sheet']],
  ['an e-mail', Email, {}, true, ['open L1']],
])('starts %s', async (_, kind, options, serverCalls, expected) => {
  const { steps, contact } = setUp(options, serverCalls);
  await contact.start(kind, dana, 'K1');
  expect(steps).toEqual(expected);
});

it('has the server place one call for two quick taps', async () => {
  const onCallPlaced = vi.fn();
  const { steps, contact } = setUp({ onCallPlaced }, true);
  await Promise.all([contact.start(Phone, dana), contact.start(Phone, dana)]);
  expect([steps.length, onCallPlaced.mock.calls.length, contact.callPressed()]).toEqual([
    1,
    1,
    false,
  ]);
});

it.each([
  ['dialled', false],
  ['placed by the server', true],
])('announces the lead once a call that is %s is on record', async (_, serverCalls) => {
  const { steps, contact } = setUp({}, serverCalls);
  const changes = TestBed.inject(CommunicationService).onLeadsChanged();
  const announced = new Promise((resolve) => {
    changes.subscribe(({ leadIds }) => resolve([...steps, ...leadIds]));
  });
  await contact.start(Phone, dana);
  expect(await announced).toEqual(expect.arrayContaining([expect.stringMatching(/Rang$/), 'L1']));
});
