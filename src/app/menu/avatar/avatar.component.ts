import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { textColourOn } from '../../../core/functions/colours';
import { GlobalService } from '../../../core/state/global.service';
import { OnlineState } from '../../offers/online-state';

/** The agent's picture, or the initials; where there are leads, with a dot that says whether new ones may come. */
@Component({
  selector: 'app-avatar',
  template: `
    @if (state.userProfile()?.ProfilePic; as picture) {
      <img [src]="picture" alt="" />
    } @else {
      <span
        class="initials"
        [style.background]="state.ProfileColor()"
        [style.color]="textColourOn(state.ProfileColor())"
      >
        {{ state.userProfile()?.ShortName }}
      </span>
    }
    @if (globals.isCRMApplicable()) {
      <span class="dot" [class.online]="state.isOnline()"></span>
    }
  `,
  styleUrl: './avatar.component.scss',
  host: { 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvatarComponent {
  protected readonly globals = inject(GlobalService);
  protected readonly state = inject(OnlineState);
  protected readonly textColourOn = textColourOn;
}
