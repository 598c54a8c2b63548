import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  type OnInit,
  viewChild,
} from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { debounce, of, Subject, timer } from 'rxjs';
import { Viewport } from '#core/platform/viewport';
import { NvBackButtonComponent } from '#shared/ui/back-button/back-button.component';

/** A shorter text isn't searched for. */
export const SHORTEST_SEARCH = 3;
/** Milliseconds without a keystroke after which typing counts as finished. */
const TYPING_PAUSE = 500;

/** The header of a search page, as its first child: the back button, and a search box that is ready to type in. */
@Component({
  selector: 'app-search-header',
  imports: [IonHeader, IonSearchbar, IonToolbar, NvBackButtonComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <app-nv-back-button slot="start" showInDesktop />
        <ion-searchbar
          [debounce]="0"
          [placeholder]="placeholder()"
          (ionInput)="keystrokes.next($event.detail.value ?? '')"
        />
      </ion-toolbar>
    </ion-header>
  `,
  styles: `
    :host {
      display: contents;
    }

    ion-searchbar {
      padding-inline-end: var(--nv-3);
    }

    @media (min-width: 959px) {
      ion-toolbar {
        --padding-top: var(--nv-2);
      }

      ion-searchbar {
        max-width: 480px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchHeaderComponent implements OnInit {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly searchbar = viewChild.required(IonSearchbar);
  protected readonly keystrokes = new Subject<string>();

  readonly placeholder = input.required<string>();
  /** The text at each keystroke, for a search that sends nothing. */
  readonly typed = outputFromObservable(this.keystrokes);
  /** The text once the user pauses; at once when it is too short to search for. */
  readonly searched = outputFromObservable(
    this.keystrokes.pipe(
      debounce((text) => (text.length < SHORTEST_SEARCH ? of(0) : timer(TYPING_PAUSE))),
    ),
  );

  constructor() {
    // With a keyboard the user types before the page has slid in.
    if (inject(Viewport).isDesktop()) afterNextRender(() => this.focus());
  }

  ngOnInit(): void {
    // Only once: a user who comes back to the results doesn't want the keyboard over them.
    const focus = () => this.focus();
    this.host.parentElement?.addEventListener('ionViewDidEnter', focus, { once: true });
  }

  private focus(): void {
    void this.searchbar()
      .getInputElement()
      .then((input) => input.focus());
  }
}
