/*
 * Builds one HTML document as a string, with its styles inline and no script: a CSS animation does
 * the turning.
 */
import { escape } from './pictures/shapes';

/** A virtual tour: a page that turns round a room. Every second picture is mirrored, so that the walls meet. */
export function tourPage(title: string, picture: string): string {
  // Six pictures of 150vh, less 1px each, form the strip. The animation shifts it by 300vh less
  // 2px, just one picture and its mirror, so the restart shows no jump and about 600vh of strip
  // still cover the window.
  const walls = [0, 1, 2, 3, 4, 5].map(() => `<img src="${escape(picture)}" alt="">`).join('');
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escape(title)}</title>
<style>
body { margin: 0; height: 100vh; overflow: hidden; background: #2c2c2c; }
div { display: flex; width: max-content; animation: turn 60s linear infinite; }
img { height: 100vh; aspect-ratio: 3 / 2; margin-right: -1px; }
img:nth-child(even) { transform: scaleX(-1); }
h1 { position: fixed; left: 16px; bottom: 16px; margin: 0; padding: 8px 14px; border-radius: 10px; font: 600 16px system-ui, sans-serif; color: #fff; background: #2c2c2ccc; }
@keyframes turn { to { transform: translateX(calc(2px - 300vh)); } }
@media (prefers-reduced-motion) { div { animation: none; } }
</style>
<div>${walls}</div>
<h1>${escape(title)}</h1>
</html>
`;
}
