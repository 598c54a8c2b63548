import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '../../../../core/translation/translate.pipe';
import { LeadCommands } from '../state/lead-commands';
import { LeadInterests } from '../state/lead-interests';
import { LeadProject } from '../state/lead-project';

/** An entry of the menu; its label is a translation key. */
interface Entry {
  label: string;
  icon: string;
  add: () => unknown;
}

/** The floating button that adds a unit interest, a note or a task. */
@Component({
  selector: 'app-add-menu',
  imports: [TranslatePipe],
  templateUrl: './add-menu.component.html',
  styleUrl: './add-menu.component.scss',
  host: { slot: 'fixed', '(keydown.escape)': 'close()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddMenuComponent {
  private readonly commands = inject(LeadCommands);
  private readonly interests = inject(LeadInterests);
  private readonly project = inject(LeadProject);
  private readonly toggle = viewChild.required<ElementRef<HTMLElement>>('toggle');

  protected readonly isOpen = signal(false);
  /** From the button upwards. */
  protected readonly entries = computed<Entry[]>(() => [
    ...(this.project.takesInterests()
      ? [{ label: 'lbl_UnitInterest', icon: 'owicon-total-units', add: this.interests.add }]
      : []),
    { label: 'lbl_Note', icon: 'owicon-document', add: () => this.commands.createNote() },
    { label: 'lbl_Task', icon: 'owicon-list', add: () => this.commands.createTask() },
  ]);

  protected choose({ add }: Entry): void {
    this.close();
    add();
  }

  /** The focus goes back to the button, since the entries go. */
  protected close(): void {
    if (!this.isOpen()) return;
    this.isOpen.set(false);
    this.toggle().nativeElement.focus();
  }
}
