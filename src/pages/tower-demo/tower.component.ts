import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { newGuid } from '#core/functions/ids';
import { Modals } from '#core/modals/modals';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { elementSize } from '#shared/util/element-size';
import { modalCloser, setUpModal } from '#shared/util/modal-content';
import { NvTowerComponent } from './random-tower.component';
import {
  DEFAULT_SETTINGS,
  randomIntFromInterval,
  type TowerDemoSettings,
} from './tower-demo-settings';
import { TowerSettingsComponent } from './tower-settings.component';

/** Pixels that a tower leaves free in its slot, either way. */
const SLOT_MARGIN = 20;

/** A demonstration of tower grids without any project: random towers as a page, or one of them as a modal. */
@Component({
  selector: 'app-tower',
  imports: [PAGE_FRAME, NvTowerComponent],
  templateUrl: './tower.component.html',
  styleUrl: './tower.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TowerComponent {
  readonly data = input<TowerDemoSettings>();
  readonly viewAsModal = input<boolean>();
  /** The number in the modal's title. */
  readonly towerId = input<number>();
  readonly closeModal = modalCloser();

  private readonly modals = inject(Modals);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly room = elementSize(this.container);
  /** Each new record draws new towers. */
  private readonly settings = linkedSignal(() => this.data() ?? DEFAULT_SETTINGS);
  private readonly draft = linkedSignal(this.settings);

  protected readonly towers = computed(() => {
    const { towers, minFloors, maxFloors, minApts, maxApts } = this.settings();
    return Array.from({ length: towers }, () => ({
      id: newGuid(),
      floors: randomIntFromInterval(minFloors, maxFloors),
      apartments: randomIntFromInterval(minApts, maxApts),
    }));
  });
  /** The box of each tower. Those of a shorter last row are wider. */
  protected readonly towersDimension = computed(() => {
    const [room, count] = [this.room(), this.towers().length];
    const perRow = Math.ceil(Math.sqrt(count));
    const inRowOf = (index: number) => Math.min(perRow, count - (index - (index % perRow)));
    if (!room) return undefined;
    return this.towers().map((_, index) => ({
      width: Math.floor(room.width / inRowOf(index)) - SLOT_MARGIN,
      height: Math.floor(room.height / Math.ceil(count / perRow)) - SLOT_MARGIN,
    }));
  });

  constructor() {
    setUpModal(() => this.closeModal());
  }

  protected async editSettings(): Promise<void> {
    const { data } = await this.modals.ask(TowerSettingsComponent, { data: this.draft });
    if (data) this.settings.set({ ...data });
  }

  /** The modal draws a tower of its own, from the same ranges. */
  protected openTower(index: number): void {
    const data = { ...this.settings(), towers: 1 };
    const inputs = { data, viewAsModal: true, towerId: index + 1 };
    void this.modals.open(TowerComponent, inputs, undefined, { styleClass: 'modal-x-large' });
  }
}
