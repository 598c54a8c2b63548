import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import {
  type Event as RouterEvent,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  Router,
} from '@angular/router';
import { LoadingService } from '#core/feedback/loading.service';
import { type OpenForm, OpenForms } from '#core/feedback/open-forms';
import { positionOf } from '#core/navigation/history-position';
import { endEntry } from '#shared/fields/end-entry';
import { PageStack } from './page-stack';

/** Asks before the user's input is lost with a page change: on the page, in a modal over it, or on a page beneath. */
@Injectable({ providedIn: 'root' })
export class PageExit {
  private readonly forms = inject(OpenForms);
  private readonly loading = inject(LoadingService);
  private readonly pages = inject(PageStack);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  /** The question that is open. A second tap on a menu entry starts a second page change, and shares it. */
  private question?: Promise<boolean>;
  /** The user has agreed to the present page change, which continues after a redirect. */
  private isAgreed = false;

  constructor() {
    this.router.events.subscribe((event) => {
      if (endsPageChange(event)) this.isAgreed = false;
    });
  }

  /** Whether the present page change may lead to this address. */
  mayLeadTo(address: string): boolean | Promise<boolean> {
    const forms = this.isAgreed ? [] : this.formsLostTo(address);
    if (!forms.length) return true;
    if (this.router.currentNavigation()?.trigger !== 'popstate') return this.ask(forms);
    // Nobody could answer under the loader.
    if (this.loading.coversAll) return false;

    // The browser has moved already, and a second Back during the question would lead further still. So the router
    // takes the move back first, and it is made again once the user agrees.
    const position = () => positionOf(this.location.getState()) ?? 0;
    const wanted = position();
    const restored = this.location.subscribe(() => {
      restored.unsubscribe();
      void this.ask(forms).then((leaves) => leaves && this.location.historyGo(wanted - position()));
    });
    return false;
  }

  private formsLostTo(address: string): OpenForm[] {
    const [lost, top] = [this.pages.lostTo(address), this.pages.top()];
    const leaving = this.forms
      .all()
      .filter(
        ({ element, asksWhenCovered }) =>
          !!element.closest('ion-modal') ||
          lost.some((page) => page.contains(element)) ||
          (asksWhenCovered?.() && top?.contains(element)),
      );
    leaving.forEach(({ element }) => endEntry(element));
    return leaving.filter((form) => form.isFilled());
  }

  private async ask(forms: readonly OpenForm[]): Promise<boolean> {
    this.question ??= this.forms.mayGo(forms).finally(() => (this.question = undefined));
    return (this.isAgreed = await this.question);
  }
}

function endsPageChange(event: RouterEvent): boolean {
  return event instanceof NavigationCancel
    ? event.code !== NavigationCancellationCode.Redirect
    : event instanceof NavigationEnd || event instanceof NavigationError;
}
