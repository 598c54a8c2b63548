import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import type { KeyboardResize } from '@capacitor/keyboard';
import { Device } from './device';

/** A browser doesn't name its keyboard; nothing else takes this much of the window, in pixels. */
const SMALLEST_KEYBOARD = 150;

/** The keyboard on the screen. */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  private readonly window = inject(DOCUMENT).defaultView!;
  private readonly device = inject(Device);
  private readonly state = signal(false);

  readonly shown = this.state.asReadonly();

  constructor() {
    if (this.device.isNativeApp) void this.watchDevice();
    else if (this.device.isMobileWeb) this.watchBrowser();
  }

  /**
   * Whether the page shrinks to leave space for the keyboard ("native") or is covered by it ("none"). Only iOS can
   * change it; Android's plug-in refuses the call.
   */
  async setResizeMode(mode: 'native' | 'none'): Promise<void> {
    if (!this.device.isIOS) return;
    const { Keyboard: plugin } = await import('@capacitor/keyboard');
    await plugin.setResizeMode({ mode: mode as KeyboardResize });
  }

  private async watchDevice(): Promise<void> {
    const { Keyboard: plugin } = await import('@capacitor/keyboard');
    await plugin.addListener('keyboardWillShow', () => this.state.set(true));
    await plugin.addListener('keyboardWillHide', () => this.state.set(false));
  }

  private watchBrowser(): void {
    const visible = this.window.visualViewport;
    visible?.addEventListener('resize', () => {
      const covered = this.window.innerHeight - visible.height * visible.scale;
      this.state.set(covered > SMALLEST_KEYBOARD);
    });
  }
}
