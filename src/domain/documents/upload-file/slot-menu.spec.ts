import { expect, it } from 'vitest';
import type { FormMode } from '#core/constants/form-codes';
import type { DocumentSlot } from '#core/models/document-slot';
import { SlotAction, slotActions } from './slot-menu';

const { Sign, Generate, Replace, Versions, Remove } = SlotAction;
const allOn = { AllowSign: 1, AllowGenerate: true, AllowUpload: 1, IsMoreThan1Doc: true };

it.each<[FormMode, Partial<DocumentSlot>, SlotAction[]]>([
  ['create', allOn, [Replace, Remove]],
  ['edit', allOn, [Sign, Generate, Replace, Versions]],
  ['view', { AllowSign: 0, AllowGenerate: 1, AllowUpload: null }, [Generate]],
])('the menu in mode %s with %j', (mode, switches, actions) => {
  expect(slotActions({ Title: '', ...switches }, mode)).toEqual(actions);
});
