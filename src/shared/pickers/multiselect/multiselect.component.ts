import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { ArrowKeysDirective } from '../arrow-keys/arrow-keys.directive';

/** An entry of a multiselect; the caller's own fields are returned unchanged. */
export interface MultiselectEntry {
  name: string;
  selected?: boolean;
  /** Place in the list, from 0; set in what the widget reports. */
  objectIndex?: number;
}

/** A field for some entries of a short list. It shows them as tags and lets the list drop down below. */
@Component({
  selector: 'app-multiselect-with-checkbox',
  imports: [ArrowKeysDirective, TranslatePipe],
  templateUrl: './multiselect.component.html',
  styleUrl: './multiselect.component.scss',
  host: { '(document:click)': 'clickout($event)', '(keydown.escape)': 'closeByKey($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MultiselectWithCheckboxComponent<T extends MultiselectEntry = MultiselectEntry> {
  readonly data = input<readonly T[]>([]);
  /** The caller has made a new list: its selection counts as chosen just now. */
  readonly clearSelection = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The whole list after each change, and at the start when something is selected. */
  readonly checkBoxClick = output<T[]>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly opener = viewChild.required<ElementRef<HTMLElement>>('opener');
  /** The list last emitted; when it comes back as `data`, there is nothing to emit. */
  private reported?: readonly T[];

  /** The list is open. */
  protected readonly expand = signal(false);
  /** Places of the chosen entries, in the order in which they were chosen. */
  protected readonly chosen = linkedSignal<readonly T[], readonly number[]>({
    source: this.data,
    computation: (data, before) => {
      const selected = data.flatMap((entry, place) => (entry.selected ? [place] : []));
      const earlier = untracked(this.clearSelection) ? [] : (before?.value ?? []);
      return [...new Set([...earlier.filter((place) => selected.includes(place)), ...selected])];
    },
  });

  constructor() {
    let isStart = true;
    effect(() => {
      const isNews = this.data() !== this.reported && (this.clearSelection() || isStart);
      isStart = false;
      if (isNews) untracked(() => this.chosen().length && this.report());
    });
  }

  toggleExpand(): void {
    this.expand.update((isOpen) => !isOpen);
  }

  /** Selects or deselects an entry. */
  protected toggle(place: number): void {
    this.chosen.update((chosen) =>
      chosen.includes(place) ? chosen.filter((other) => other !== place) : [...chosen, place],
    );
    this.report();
  }

  /** Deselects an entry by its tag, without losing the focus. */
  protected cancel(place: number): void {
    this.toggle(place);
    this.opener().nativeElement.focus();
  }

  protected clickout(tap: Event): void {
    if (!this.host.contains(tap.target as Node)) this.expand.set(false);
  }

  /** The key closes the list first, and the modal around it only after that. */
  protected closeByKey(event: Event): void {
    if (!this.expand()) return;
    event.stopPropagation();
    this.expand.set(false);
    this.opener().nativeElement.focus();
  }

  private report(): void {
    const list = this.data().map((entry, objectIndex) => ({
      ...entry,
      objectIndex,
      selected: this.chosen().includes(objectIndex),
    }));
    this.reported = list;
    this.checkBoxClick.emit(list);
  }
}
