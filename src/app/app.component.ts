import { ChangeDetectionStrategy, Component, inject, type OnInit, signal } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { SlideMenuComponent } from '#app/menu/slide-menu.component';
import { PlatformReady } from '#app/start/platform-ready';
import { LoadingType } from '#core/constants/loading-type';
import { LoadingService } from '#core/feedback/loading.service';
import type { LoadingExtras } from '#core/models/loading-event';
import { TranslatePipe } from '#core/translation/translate.pipe';

/** The whole app: the frame with the pages, and over it the loader or the call panel. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonSpinner, SlideMenuComponent, TranslatePipe],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent implements OnInit {
  private readonly platformReady = inject(PlatformReady);
  protected readonly loading = inject(LoadingService);

  protected readonly showLoading = signal(false);
  /** What the call panel shows while it is up. */
  protected readonly loadingExtras = signal<LoadingExtras | undefined>(undefined);

  ngOnInit(): void {
    this.subscribeToLoading();
    this.initializeApp();
  }

  /** Starts the app's background tasks. */
  initializeApp(): void {
    void this.platformReady.begin();
  }

  private subscribeToLoading(): void {
    this.loading.loadingSubscription.subscribe(({ type, loading, extras }) => {
      if (type === LoadingType.Call) this.loadingExtras.set(loading ? extras : undefined);
      else this.showLoading.set(loading);
    });
  }

  /** Some call panels close when tapped. */
  protected onLoaderClick(): void {
    if (this.loadingExtras()?.backdropClose) void this.loading.hideLoading(true);
  }
}
