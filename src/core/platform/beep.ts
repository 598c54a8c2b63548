import { Injectable } from '@angular/core';

const PITCH = 880;
const SECONDS = 0.25;
const LOUDNESS = 0.2;

/** A short tone that asks for attention. */
@Injectable({ providedIn: 'root' })
export class Beep {
  /** Sounds once; a browser keeps it silent until the user has tapped somewhere. */
  sound(): void {
    const audio = new AudioContext();
    const volume = new GainNode(audio, { gain: LOUDNESS });
    volume.gain.linearRampToValueAtTime(0, SECONDS);
    const tone = new OscillatorNode(audio, { frequency: PITCH });
    tone.connect(volume).connect(audio.destination);
    tone.start();
    tone.stop(SECONDS);
    setTimeout(() => void audio.close(), 4000 * SECONDS);
  }
}
