import { MediaKind } from '#core/constants/project-codes';
import type { UiUtilService } from '#core/utility/ui-util.service';
import { type SitePlanSpot, SpotKind } from '../site-plan-record';

/** Opens the pictures or the video of a spot in the viewer, its tour in a browser window. */
export async function openSpot({ PT, Url }: SitePlanSpot, ui: UiUtilService): Promise<unknown> {
  const first = Url?.[0];
  if (!first) return undefined;
  const fileOf = (type: MediaKind) => (address: string) => ({ Title: '', Url: address, type });
  switch (String(PT)) {
    case SpotKind.PHOTO:
      return ui.viewFile(Url.map(fileOf(MediaKind.IMAGE)));
    case SpotKind.VIDEO:
      return ui.viewFile([fileOf(MediaKind.VIDEO)(first)]);
    case SpotKind.TOUR:
      return ui.openInApp(first);
    default:
      return undefined;
  }
}
