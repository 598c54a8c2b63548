import { environment } from '#core/environment/environment';

/** How this device opens a link to another service. */
export type LinkDevice = 'ios' | 'android' | 'phone browser' | 'desktop browser';

/** The WhatsApp link that lets the user choose who gets the text. */
export function whatsAppShareLink(device: LinkDevice, text: string): string {
  const query = `text=${encodeURIComponent(text)}`;
  if (device === 'android') return `whatsapp://send?phone=&${query}`;
  if (device === 'ios') return `${environment.WHATSAPP_SHARE_URL}/send?phone=&${query}`;
  return device === 'phone browser'
    ? `${environment.WHATSAPP_SHARE_URL}/send?${query}`
    : `${environment.WHATSAPP_WEB_URL}/send?${query}`;
}

/** The WhatsApp link to a chat with one number, all digits, and a text to start with. */
export function whatsAppChatLink(device: LinkDevice, number: string, text?: string): string {
  const start = device === 'android' ? 'whatsapp:/' : environment.WHATSAPP_SHARE_URL;
  const query = text ? `&text=${encodeURIComponent(text)}` : '';
  return `${start}/send?phone=${number}${query}`;
}

/** The LINE link that lets the user choose who gets the text. */
export function lineShareLink(text: string): string {
  return `${environment.LINE_SHARE_URL}/R/msg/text/?${encodeURIComponent(text)}`;
}
