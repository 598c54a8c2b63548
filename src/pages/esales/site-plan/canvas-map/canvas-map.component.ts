import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  type Signal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { ErrorLog } from '#core/feedback/error-log';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { Device } from '#core/platform/device';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { elementSize } from '#shared/util/element-size';
import type { SitePlanRecord } from '../site-plan-record';
import { itemAt, type MapItemSelection, selectionOf } from './hit-test';
import { clearedContext, ItemLayer } from './item-layer';
import { MapCardComponent, type MapCard } from './map-card.component';
import { MapGestures } from './map-gestures';
import { PlanExport } from './plan-export';
import { loadPlanPicture, type PlanPicture } from './plan-picture';
import { halosOf, startPulse } from './pulse';
import { sceneOf } from './scene';
import { SpotMedia } from './spot-media';
import {
  fit,
  partInView,
  planPointAt,
  type ScreenPoint,
  stepped,
  type View,
} from './view-transform';

/** Milliseconds between a picture and its first pulse. */
const PULSE_DELAY = 1000;

/** A site plan to drag, pinch and tap: its picture, the items over it and their pulses, each on a layer of its own. */
@Component({
  selector: 'app-canvas-map',
  imports: [LoadFailureComponent, MapCardComponent, TranslatePipe],
  templateUrl: './canvas-map.component.html',
  styleUrl: './canvas-map.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CanvasMapComponent {
  /** Another plan is fitted into the map; a new record of the same plan leaves the view as it is. */
  readonly data = input<SitePlanRecord>();
  /** Nothing pulses while this is true. It is the signal itself, since no new value reaches a covered page's inputs. */
  readonly paused = input.required<Signal<boolean>>();
  readonly itemSelected = output<MapItemSelection>();
  /** A click that no unit, linked plan or plain area has taken. */
  readonly canvasClick = output();

  private readonly log = inject(ErrorLog);
  private readonly exporter = inject(PlanExport);
  private readonly spotMedia = inject(SpotMedia);
  private readonly isDesktop = inject(Viewport).isDesktop;
  protected readonly isPageEnlarged = inject(Viewport).isEnlarged;
  protected readonly showZoomControls = !inject(Device).isNativeApp;

  private readonly surface = viewChild.required<ElementRef<HTMLElement>>('surface');
  private readonly pictureLayer = viewChild.required<ElementRef<HTMLElement>>('pictureLayer');
  private readonly itemCanvas = viewChild.required<ElementRef<HTMLCanvasElement>>('items');
  private readonly pulseCanvas = viewChild.required<ElementRef<HTMLCanvasElement>>('pulses');
  private readonly itemLayer = computed(() => new ItemLayer(this.itemCanvas().nativeElement));
  private readonly box = elementSize(this.surface);

  private readonly pictureKey = computed(() => `${this.data()?.Id} ${this.data()?.ImageUrl}`);
  protected readonly picture = load(loadPlanPicture, {
    loader: (): boolean => !this.picture.failed(),
    onError: () => this.log.write('Image loading failed'),
  });
  private readonly scene = computed(() => {
    const plan = this.data();
    return plan ? sceneOf(plan) : [];
  });
  protected readonly gestures = new MapGestures();
  /** The picture that was fitted last, and its view. */
  private fitted?: { picture: PlanPicture; view: View };
  private readonly mayPulse = signal(false);
  /** The card of a unit on wide screens. It closes when the plan changes or moves. */
  protected readonly card = linkedSignal<unknown, MapCard | undefined>({
    source: () => [this.pictureKey(), this.gestures.view()],
    computation: () => undefined,
  });
  private readonly exportPlan = oneAtATime((options: { share: boolean }) =>
    this.exporter.run(this.scene(), this.picture.value(), options),
  );

  constructor() {
    this.loadPictures();
    effect(() => this.fitPicture());
    afterRenderEffect(() => this.placePicture());
    afterRenderEffect(() => this.drawItems());
    this.pulseAtRest();
  }

  /** Saves the plan as a picture. */
  download(): Promise<void> {
    return this.exportPlan({ share: false });
  }

  /** Shares the plan as a picture in the device's share sheet. */
  shareNatively(): Promise<void> {
    return this.exportPlan({ share: true });
  }

  /** Shows the loader, which the repeated tries in the background don't. */
  protected reloadPicture(): void {
    this.picture.reset();
    void this.picture.retry();
  }

  protected updateZoom(direction: 'zoomIn' | 'zoomOut'): void {
    this.gestures.view.update((view) => stepped(view, direction, this.gestures.minZoom));
  }

  protected press(event: PointerEvent): void {
    if (event.button) return;
    // So that a release outside the map ends the drag too.
    this.surface().nativeElement.setPointerCapture(event.pointerId);
    this.gestures.press(event.pointerId, this.placeOf(event));
  }

  protected placeOf({ clientX, clientY }: MouseEvent): ScreenPoint {
    const { left, top } = this.surface().nativeElement.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }

  protected tap(event: MouseEvent): void {
    const at = this.placeOf(event);
    const isTap = !this.gestures.hasMoved && this.picture.hasValue();
    const item = isTap ? itemAt(this.scene(), planPointAt(at, this.gestures.view())) : undefined;
    if (!item) return this.canvasClick.emit();
    const selection = selectionOf(item);
    if (selection?.type === 'u' && this.isDesktop()) {
      event.stopPropagation(); // any other click closes the card
      this.card.set({ unit: item, at });
    } else if (selection) {
      this.itemSelected.emit(selection);
    } else if (item.Spot) {
      this.canvasClick.emit();
      void this.spotMedia.open(item.Spot);
    }
  }

  private loadPictures(): void {
    let loadedKey: string | undefined;
    effect(() => {
      const [plan, key] = [this.data(), this.pictureKey()];
      untracked(() => {
        // A failed picture is tried again with each new record.
        if (!plan || (key === loadedKey && !this.picture.failed())) return;
        if (key !== loadedKey) this.picture.reset();
        loadedKey = key;
        void this.picture.run(plan.ImageUrl ?? '');
      });
    });
  }

  /** Fits a new picture, and fits it again into a box of another size until the user has moved it. */
  private fitPicture(): void {
    const [picture, box] = [this.picture.value(), this.box()];
    if (!picture || !box) return;
    const { view, minZoom } = fit(picture, box, this.isDesktop());
    this.gestures.minZoom = minZoom ?? this.gestures.minZoom;
    const isMoved = this.fitted?.view !== untracked(this.gestures.view);
    if (this.fitted?.picture === picture && isMoved) return;
    this.fitted = { picture, view };
    this.gestures.view.set(view);
  }

  private placePicture(): void {
    const layer = this.pictureLayer().nativeElement;
    const image = this.picture.value()?.image;
    const { x, y, scale } = this.gestures.view();
    if (layer.firstChild !== (image ?? null)) layer.replaceChildren(...(image ? [image] : []));
    layer.style.transform = `translate(${x}px, ${y}px) scale(${scale})`;
  }

  private drawItems(): void {
    const [picture, box] = [this.picture.value(), this.box()];
    const { view, isMoving } = this.gestures;
    if (!box) return;
    if (picture) this.itemLayer().draw(this.scene(), picture, box, view(), isMoving());
    else clearedContext(this.itemCanvas().nativeElement, box, view());
  }

  private pulseAtRest(): void {
    effect((onCleanup) => {
      this.mayPulse.set(false);
      if (!this.picture.value() || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
      const timer = setTimeout(() => this.mayPulse.set(true), PULSE_DELAY);
      onCleanup(() => clearTimeout(timer));
    });
    afterRenderEffect((onCleanup) => {
      const box = this.box();
      if (!box || !this.mayPulse() || this.paused()() || this.gestures.isMoving()) return;
      const [canvas, view] = [this.pulseCanvas().nativeElement, this.gestures.view()];
      const halos = halosOf(this.scene(), partInView(view, box));
      if (halos.length) onCleanup(startPulse(halos, () => clearedContext(canvas, box, view)));
    });
  }
}
