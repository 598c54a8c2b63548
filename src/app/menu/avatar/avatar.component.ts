import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { OnlineState } from '#app/offers/online-state';
import { initialsColourOn } from '#core/functions/colours';
import { GlobalService } from '#core/state/global.service';

/**
 * The agent's picture, or the initials; where there are leads, with a dot that says whether new ones may come.
 * A person without a profile, such as a user of the agent portal, is an icon.
 */
@Component({
  selector: 'app-avatar',
  template: `
    @if (state.userProfile()?.ProfilePic; as picture) {
      <img [src]="picture" alt="" />
    } @else if (!state.userProfile()) {
      <i class="nv-icon owicon-user-o"></i>
    } @else {
      <span
        class="initials"
        [style.background]="state.ProfileColor()"
        [style.color]="initialsColourOn(state.ProfileColor())"
      >
        {{ state.userProfile()?.ShortName }}
      </span>
    }
    @if (state.userProfile() && globals.isCRMApplicable()) {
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
  protected readonly initialsColourOn = initialsColourOn;
}
