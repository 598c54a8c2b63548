/** iOS draws nothing on a larger canvas. */
export const MAX_CANVAS_PIXELS = 16_000_000;

/** Draws a picture of this size, or a smaller one where the browser has no canvas so large. */
export async function drawnPicture(
  { width, height }: { width: number; height: number },
  draw: (context: CanvasRenderingContext2D) => void,
  type?: string,
): Promise<Blob> {
  const canvas = document.createElement('canvas');
  const drawAt = (scale: number) => {
    Object.assign(canvas, { width: width * scale, height: height * scale });
    const context = canvas.getContext('2d')!;
    context.scale(scale, scale);
    draw(context);
    return new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type));
  };
  const fitting = Math.min(1, Math.sqrt(MAX_CANVAS_PIXELS / (width * height)));
  try {
    const picture = (await drawAt(1)) ?? (await drawAt(fitting));
    if (!picture) throw new Error('The picture is empty.');
    return picture;
  } finally {
    canvas.width = 0; // frees its memory at once
  }
}
