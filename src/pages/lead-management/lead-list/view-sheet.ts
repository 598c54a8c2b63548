import { inject } from '@angular/core';
import { Overlays } from '#core/platform/overlays';
import { TranslationService } from '#core/translation/translation.service';
import { type LeadView, LeadViews } from './lead-views';

const VIEWS: readonly [LeadView, label: string][] = [
  ['list', 'lbl_ListView'],
  ['board', 'lbl_PipelineView'],
];

/** Returns the function that lets the user choose between list and board. Call it in an injection context. */
export function viewSheet(): () => Promise<void> {
  const overlays = inject(Overlays);
  const translation = inject(TranslationService);
  const views = inject(LeadViews);
  return async () => {
    const sheets = await overlays.actionSheets();
    const sheet = await sheets.create({
      header: translation.translate('lbl_SelectViewType'),
      cssClass: 'nv-action-sheet',
      buttons: VIEWS.map(([view, label]) => ({
        text: translation.translate(label),
        cssClass: view === views.view() ? 'select-filled-radio' : 'select-empty-radio',
        htmlAttributes: { role: 'radio', 'aria-checked': String(view === views.view()) },
        handler: () => views.show(view),
      })),
    });
    await sheet.present();
  };
}
