import { Injectable } from '@angular/core';

/** Requests from the device itself, which may name a referrer; a web page may not. */
@Injectable({ providedIn: 'root' })
export class PlainHttp {
  /** The JSON record at an address; fails for any status but 200. */
  async get<T>(url: string, query: Record<string, string>, referrer: string): Promise<T> {
    const { CapacitorHttp } = await import('@capacitor/core');
    const reply = await CapacitorHttp.get({ url, params: query, headers: { Referer: referrer } });
    if (reply.status !== 200) throw new Error(`${url}: ${reply.status}`);
    const body: unknown = reply.data;
    return (typeof body === 'string' ? JSON.parse(body) : body) as T;
  }
}
