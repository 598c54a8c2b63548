/** What a time box shows after a keystroke: the colon is added after two digits. */
export function completeTime(text: string, before: string): string {
  if (text.length <= before.length) return text;
  return /^\d\d$/.test(text) ? `${text}:` : text.replace(/^(\d\d):{2}$/, '$1:');
}

/** The hours and minutes that a text such as "9:05 pm" means; null when it is no time of a twelve-hour clock. */
export function readTime(text: string): { hours: number; minutes: number } | null {
  const found = /^\s*(\d{1,2}):(\d{1,2})(?!\d)[^p]*(p)?/i.exec(text);
  if (!found || text.trim().length < 4) return null;
  const [hours, minutes] = [Number(found[1]), Number(found[2])];
  if (hours > 12 || minutes > 59) return null;
  return { hours: (hours % 12) + (found[3] ? 12 : 0), minutes };
}

/** A day at another time; its seconds stay. */
export function atTime(day: Date, { hours, minutes }: { hours: number; minutes: number }): Date {
  const date = new Date(day);
  date.setHours(hours, minutes);
  return date;
}
