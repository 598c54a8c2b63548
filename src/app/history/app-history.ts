import {
  type LocationChangeListener,
  PathLocationStrategy,
  PlatformLocation,
} from '@angular/common';
import { DOCUMENT, effect, inject, Injectable } from '@angular/core';
import { PageBars } from '#core/events/page-bars';
import { positionOf } from '#core/navigation/history-position';
import { OpenOverlays } from '#core/platform/open-overlays';

/** The position of the spare entry below the first page. */
const SPARE = -1;

/** The events of overlays, and of the menu, that are about to open. */
const OPENINGS = [
  'ionModalWillPresent',
  'ionPopoverWillPresent',
  'ionActionSheetWillPresent',
  'ionAlertWillPresent',
  'ionWillOpen',
];

/**
 * The browser's history as the router sees it. It numbers the entries, and hands the browser's Back to an open overlay
 * or menu. Back can't be cancelled, so it is undone before the router notices it. So is Forward, which would drop an
 * open form, and both where visitors use the page.
 */
@Injectable()
export class AppHistory extends PathLocationStrategy {
  /** For whole addresses: this class puts the app's own, such as /sales/, before those that it is given. */
  private readonly browser = inject(PlatformLocation);
  private readonly overlays = inject(OpenOverlays);
  private readonly atKiosk = inject(PageBars).kiosk.isAsked;
  private readonly listeners: LocationChangeListener[] = [];
  private position = positionOf(this.getState()) ?? 0;
  /** The state and address of the current page. */
  private entry = { state: this.getState(), url: this.path(true) };
  /**
   * The state of the entry that the browser has just left, until the router turns to the next one. A page change that
   * ends in between, as after two quick Backs, is about the entry left, and must not write into the next.
   */
  private stateLeft?: unknown;
  /** Who asked for the current move through the history; nobody when the user did. */
  private mover?: 'app' | 'undo';
  private hasSpareEntry = false;

  /** Which way the user went with the last move through the history; absent when the app made that move. */
  userDirection?: 'back' | 'forward';

  /** Called once, at start-up. */
  start(document = inject(DOCUMENT)): void {
    super.onPopState((event) => {
      if (event.type === 'popstate') {
        const { state } = this.entry;
        if (!this.accepts(positionOf(event.state) ?? this.position)) return;
        this.stateLeft ??= state;
        setTimeout(() => (this.stateLeft = undefined)); // just before the router's own timer
      }
      this.listeners.forEach((listener) => void listener(event));
    });
    for (const event of OPENINGS) document.addEventListener(event, () => this.addSpareEntry());
    effect(() => this.atKiosk() && this.addSpareEntry());
  }

  override onPopState(listener: LocationChangeListener): void {
    this.listeners.push(listener);
  }

  override getState(): unknown {
    return this.stateLeft ?? super.getState();
  }

  override pushState(state: unknown, title: string, url: string, query: string): void {
    super.pushState(numbered(state, ++this.position), title, url, query);
    this.noteEntry();
  }

  override replaceState(state: unknown, title: string, url: string, query: string): void {
    if (this.stateLeft) return;
    super.replaceState(numbered(state, this.position), title, url, query);
    this.noteEntry();
  }

  override back(): void {
    this.historyGo(-1);
  }

  override historyGo(steps = 0): void {
    this.mover = 'app';
    super.historyGo(steps);
  }

  /** Whether the router is to follow a move to this position. */
  private accepts(position: number): boolean {
    const mover = this.mover;
    this.mover = undefined;
    if (mover === 'undo' && position === this.position) {
      this.overlays.back();
    } else if (mover !== 'app' && position !== this.position && this.staysOnPage()) {
      this.mover = 'undo';
      super.historyGo(this.position - position);
    } else if (position === SPARE && this.position === 0) {
      this.leaveApp();
    } else {
      const direction = position > this.position ? 'forward' : 'back';
      this.userDirection = mover || position === this.position ? undefined : direction;
      this.position = position;
      this.noteEntry();
      return true;
    }
    return false;
  }

  private staysOnPage(): boolean {
    return this.atKiosk() || this.overlays.takesBack();
  }

  /** Back from the app's first entry would unload the app, too late to undo. So that entry is doubled. */
  private addSpareEntry(): void {
    if (this.position !== 0 || this.hasSpareEntry) return;
    this.hasSpareEntry = true;
    const { state, url } = this.entry;
    this.browser.replaceState(numbered(state, SPARE), '', url);
    this.browser.pushState(numbered(state, 0), '', url);
  }

  /** Back has reached the spare entry and goes on. With nothing before it, it becomes the page's own. */
  private leaveApp(): void {
    this.hasSpareEntry = false;
    this.browser.replaceState(this.entry.state, '', this.entry.url);
    super.back();
  }

  private noteEntry(): void {
    this.entry = { state: super.getState(), url: this.path(true) };
  }
}

function numbered(state: unknown, position: number): object {
  return { ...(state as object | null), position };
}
