const LINE_BREAK = '<br>';
const PREVIEW_LINES = 5;
const PREVIEW_LENGTH = 150;

/** The start of a template's markup; nothing when it is short enough to show whole. */
export function previewOf(body: string): string | undefined {
  const lines = body.split(LINE_BREAK);
  // One line more than the preview shows isn't worth a link.
  const hasManyLines = lines.length > PREVIEW_LINES + 1;
  if (!hasManyLines && body.length <= PREVIEW_LENGTH) return undefined;
  const start = hasManyLines ? lines.slice(0, PREVIEW_LINES).join(LINE_BREAK) : body;
  return `${start.slice(0, PREVIEW_LENGTH)}...`;
}

/** A template's markup as the plain text of a message. */
export function messageText(markup: string): string {
  // A parsed document is inert: nothing in it runs or loads.
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  body.querySelectorAll('script, style').forEach((hidden) => hidden.remove());
  body.querySelectorAll('br').forEach((lineBreak) => lineBreak.replaceWith('\n'));
  body.querySelectorAll('a[href^="http" i]').forEach((link) => {
    const address = link.getAttribute('href') ?? '';
    const shownAddress = address.replace(/^https?:\/\/|\/$/gi, '');
    if (!link.textContent.includes(shownAddress)) link.append(` ${address} `);
  });
  return body.textContent;
}
