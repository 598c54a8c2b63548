/** Frames of MPEG-1 layer III with 128 kbit/s at 44.1 kHz. */
const FRAME_BYTES = 417;
const FRAME_HEADER = 0xfffb9064;
const FRAMES_A_SECOND = 44100 / 1152;

/** A silent recording: frames whose side information is empty. */
export function recording(seconds: number): Buffer {
  const frame = Buffer.alloc(FRAME_BYTES);
  frame.writeUInt32BE(FRAME_HEADER);
  return Buffer.concat(Array<Buffer>(Math.round(seconds * FRAMES_A_SECOND)).fill(frame));
}
