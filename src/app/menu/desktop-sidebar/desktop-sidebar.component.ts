import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { AppMenu } from '../app-menu';
import { FrameLayout } from '../frame-layout';

/** The menu of wide windows: icons alone, or with their names. */
@Component({
  selector: 'app-desktop-sidebar',
  imports: [TranslatePipe],
  template: `
    @if (layout.collapsed()) {
      <button
        type="button"
        class="wider owicon-menu"
        aria-expanded="false"
        [attr.aria-label]="'Menu' | translate"
        (click)="layout.toggleSidebar()"
      ></button>
    } @else {
      <img src="assets/images/NorvaleLogoColor.svg" alt="Norvale" width="140" height="40" />
      <button
        type="button"
        class="narrower owicon-arrow-left"
        aria-expanded="true"
        [attr.aria-label]="'btn_Close' | translate"
        (click)="layout.toggleSidebar()"
      ></button>
    }
    @for (entry of menu.menus(); track entry.routerLink) {
      <a
        [href]="entry.routerLink"
        [title]="layout.collapsed() ? entry.name : ''"
        [attr.aria-current]="entry.selected ? 'page' : null"
        (click)="menu.open(entry, $event)"
      >
        <i class="nv-icon {{ entry.icon }}" aria-hidden="true"></i>
        <span>{{ entry.name }}</span>
      </a>
    }
  `,
  styleUrl: './desktop-sidebar.component.scss',
  host: {
    id: 'desktopMenu',
    role: 'navigation',
    '[attr.aria-label]': "translation.translate('Menu')",
    '[class.wide]': '!layout.collapsed()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DesktopSidebarComponent {
  protected readonly layout = inject(FrameLayout);
  protected readonly menu = inject(AppMenu);
  protected readonly translation = inject(TranslationService);
}
