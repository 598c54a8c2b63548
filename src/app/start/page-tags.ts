import { environment } from '#core/environment/environment';

/** Where the tag manager and web analytics look for what the page tells them. */
interface TaggedWindow {
  dataLayer?: object[];
  ga?: AnalyticsQueue;
}

/** Takes commands for web analytics until its script is there. */
interface AnalyticsQueue {
  (...command: unknown[]): void;
  q?: unknown[][];
  l?: number;
}

/** Loads the tag manager and web analytics beside the app, where the settings name their keys. Nothing waits for them. */
export function addPageTags(page: TaggedWindow = window as TaggedWindow): void {
  if (hasSecretAddress()) return;
  const { gtmKey, gaKey } = environment;
  if (gtmKey) {
    (page.dataLayer ??= []).push({ 'gtm.start': Date.now(), event: 'gtm.js' });
    loadBeside(`https://www.googletagmanager.com/gtm.js?id=${encodeURIComponent(gtmKey)}`);
  }
  if (gaKey) {
    const queue: AnalyticsQueue = (...command) => void (queue.q ??= []).push(command);
    queue.l = Date.now();
    page.ga = queue;
    queue('create', gaKey, 'auto');
    loadBeside('https://www.google-analytics.com/analytics.js');
  }
}

/** Tags report the address. It may hold what sets a new password or opens a buyer's reservation, be it after the sign-in. */
function hasSecretAddress(): boolean {
  return location.pathname.includes('/reset-password/') || location.search.includes('bookingref');
}

function loadBeside(address: string): void {
  const script = document.createElement('script');
  script.async = true;
  script.src = address;
  document.head.append(script);
}
