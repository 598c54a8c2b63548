import { InjectionToken, type Signal } from '@angular/core';
import type { Lead } from '../../lead';

/** What the user has entered in the form of a change. */
export interface ActionForm {
  /** The fields to write into each lead; none while something required is missing. */
  readonly values: Signal<Partial<Lead> | undefined>;
  /** The free remarks, once the user has opened their box. */
  readonly remarks?: Signal<string | undefined>;
}

/** The token by which the modal finds the form that it shows. */
export const ACTION_FORM = new InjectionToken<ActionForm>('the form of a change to leads');
