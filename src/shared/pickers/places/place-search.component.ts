import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  output,
  signal,
} from '@angular/core';
import { delay } from '#core/functions/promises';
import { GoogleMapService } from '#core/maps/google-map.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { load } from '#shared/page/load';
import { ArrowKeysDirective } from '../arrow-keys/arrow-keys.directive';
import type { Place } from './parsed-address';
import { resolvePlace, type SuggestionLine, suggestionLines } from './suggestions';

/** Milliseconds after which a pick is given up: the map script may never answer, and the loader covers the form. */
const LONGEST_WAIT = 15_000;

/** Suggests places for what is typed into the `ion-input` inside it. */
@Component({
  selector: 'app-place-search',
  imports: [TranslatePipe],
  template: `
    <ng-content />
    @if (lines().length) {
      <div class="panel" role="group" [attr.aria-label]="'lbl_Suggestions' | translate">
        <p class="nv-tiny nv-hint" aria-hidden="true">{{ 'lbl_Suggestions' | translate }}</p>
        @for (line of lines(); track $index) {
          <button type="button" class="nv-menu-row nv-cut" (click)="choose(line, $event)">
            <span [textContent]="line.before"></span>
            <b [textContent]="line.match"></b>
            <span [textContent]="line.after"></span>
            <small class="nv-tiny nv-hint">&nbsp;{{ line.detail }}</small>
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .panel {
      position: absolute;
      z-index: 4;
      inset: calc(100% + var(--nv-1)) 0 auto;
      overflow: hidden;
      border-radius: var(--nv-r-control);
      background: var(--nv-paper);
      box-shadow: var(--nv-float);
    }

    p {
      padding: var(--nv-2) var(--nv-4) 0;
    }

    button {
      outline-offset: -2px;
    }

    small {
      margin-inline-start: var(--nv-1);
    }

    b {
      font-weight: 600;
    }
  `,
  hostDirectives: [ArrowKeysDirective],
  host: {
    '(ionInput)': 'search($event)',
    '(document:click)': 'follow($event.target)',
    '(focusout)': '$event.relatedTarget && follow($event.relatedTarget)',
    '(keydown.escape)': 'closeByKey($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceSearchComponent {
  private readonly maps = inject(GoogleMapService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The place that the user has chosen, with the parts of its address. */
  readonly picked = output<Place>();

  private readonly isOpen = signal(false);
  private readonly found = load(async (text: string) =>
    suggestionLines(await this.maps.getAddressSearchResultPromise(text), text),
  );
  private readonly place = load(
    (placeId: string) => Promise.race([resolvePlace(this.maps, placeId), delay(LONGEST_WAIT)]),
    { loader: true, onLoaded: (place) => place && this.picked.emit(place) },
  );

  protected readonly lines = computed(() => (this.isOpen() && this.found.value()) || []);

  protected search(event: Event): void {
    this.isOpen.set(true);
    void this.found.run((event as CustomEvent<{ value?: string }>).detail.value ?? '');
  }

  /** The suggestions show while the user is in the field. */
  protected follow(target: EventTarget | null): void {
    this.isOpen.set(this.host.contains(target as Node));
  }

  protected choose({ placeId }: SuggestionLine, click: MouseEvent): void {
    // After a pick by keyboard the field gets the focus back; not after a tap, which would bring up the phone's keyboard.
    if (click.detail === 0) this.focusField();
    this.found.reset();
    void this.place.run(placeId);
  }

  /** The key closes the suggestions first, and the modal around them only after that. */
  protected closeByKey(event: Event): void {
    if (!this.lines().length) return;
    event.stopPropagation();
    this.focusField();
    this.isOpen.set(false);
  }

  private focusField(): void {
    this.host.querySelector('input')?.focus();
  }
}
