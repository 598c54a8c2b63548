import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { MenuService } from '#shared/services/menu.service';
import { LeadCommands } from '../state/lead-commands';
import { LeadInterests } from '../state/lead-interests';
import { LeadProject } from '../state/lead-project';
import { type AddEntry, AddMenuComponent } from './add-menu.component';

/** The floating button that adds a unit interest, a note or a task. */
@Component({
  selector: 'app-lead-add-button',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="nv-fab owicon-plus"
      aria-haspopup="dialog"
      [attr.aria-label]="'lbl_Add' | translate"
      (click)="openMenu($event)"
    ></button>
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 6;
      inset: auto var(--nv-4) calc(var(--nv-4) + var(--ion-safe-area-bottom, 0px)) auto;
    }
  `,
  host: { slot: 'fixed' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeadAddButtonComponent {
  private readonly commands = inject(LeadCommands);
  private readonly interests = inject(LeadInterests);
  private readonly project = inject(LeadProject);
  private readonly menus = inject(MenuService);

  private readonly entries = computed<AddEntry[]>(() => [
    ...(this.project.takesInterests()
      ? [{ label: 'lbl_UnitInterest', icon: 'owicon-total-units', add: this.interests.add }]
      : []),
    { label: 'lbl_Note', icon: 'owicon-document', add: () => this.commands.createNote() },
    { label: 'lbl_Task', icon: 'owicon-list', add: () => this.commands.createTask() },
  ]);

  protected async openMenu(event: Event): Promise<void> {
    const inputs = { entries: this.entries() };
    const entry = await this.menus.open<AddEntry>(AddMenuComponent, inputs, event, 'add-menu');
    entry?.add();
  }
}
