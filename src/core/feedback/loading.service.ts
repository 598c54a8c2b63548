import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { LoadingType } from '../constants/loading-type';
import { delay } from '../functions/promises';
import type { LoadingEvent, LoadingExtras } from '../models/loading-event';

/** A loader that goes within this time never shows, and one that comes back stays. */
const SETTLING_TIME = 50;

/** Shows and hides the loader and the call panel, which the shell draws. */
@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly shown = new Map<LoadingType, LoadingExtras | undefined>();
  private readonly events = new Subject<LoadingEvent>();

  /** Tells how the loader and the call panel stand after each change. */
  readonly loadingSubscription = this.events.asObservable();

  /** The loader or the call panel is up. */
  get isLoading(): boolean {
    return this.shown.size > 0;
  }

  /** Shows the loader, or with extras the call panel. */
  async showLoading(extras?: LoadingExtras): Promise<void> {
    const type = extras ? LoadingType.Call : LoadingType.General;
    if (this.shown.has(type)) return;
    this.shown.set(type, extras);
    await this.announce(type);
  }

  /** Hides the loader, or the call panel. */
  async hideLoading(call = false): Promise<void> {
    const type = call ? LoadingType.Call : LoadingType.General;
    if (this.shown.delete(type)) await this.announce(type);
  }

  private async announce(type: LoadingType): Promise<void> {
    await delay(SETTLING_TIME);
    this.events.next({ loading: this.shown.has(type), extras: this.shown.get(type), type });
  }
}
