import { environment } from '#core/environment/environment';

/** Where the tag manager and web analytics read their events. */
interface TaggedWindow {
  dataLayer?: object[];
  ga?: AnalyticsQueue;
}

/** Collects commands for web analytics until its script has loaded. */
interface AnalyticsQueue {
  (...command: unknown[]): void;
  q?: unknown[][];
  l?: number;
}

/** Loads the tag manager and web analytics in the background, if the settings contain their keys. */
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

/** Tags report the address, which may contain a key for a new password or a buyer's reservation, even after sign-in. */
function hasSecretAddress(): boolean {
  return location.pathname.includes('/reset-password/') || location.search.includes('bookingref');
}

function loadBeside(address: string): void {
  const script = document.createElement('script');
  script.async = true;
  script.src = address;
  document.head.append(script);
}
