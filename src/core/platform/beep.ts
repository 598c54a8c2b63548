import { DOCUMENT, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, take } from 'rxjs';

const PITCH = 880;
const SECONDS = 0.25;
const LOUDNESS = 0.2;

/** A short tone that asks for attention. Browsers keep it silent until the user has tapped somewhere. */
@Injectable({ providedIn: 'root' })
export class Beep {
  private audio?: AudioContext;

  constructor() {
    // Safari never lets a context sound that was first resumed outside a tap.
    const prepare = () => {
      const audio = (this.audio = new AudioContext());
      void audio.resume().then(() => audio.suspend());
    };
    fromEvent(inject(DOCUMENT), 'click', { capture: true })
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(prepare);
  }

  /** Sounds once. */
  async sound(): Promise<void> {
    const { audio } = this;
    if (!audio) return;
    await audio.resume();
    const end = audio.currentTime + SECONDS;
    const volume = new GainNode(audio, { gain: LOUDNESS });
    volume.gain.linearRampToValueAtTime(0, end);
    const tone = new OscillatorNode(audio, { frequency: PITCH });
    tone.connect(volume).connect(audio.destination);
    tone.onended = () => void audio.suspend(); // a running context drains the battery
    tone.start();
    tone.stop(end);
  }
}
