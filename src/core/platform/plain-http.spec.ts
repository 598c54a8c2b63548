import { TestBed } from '@angular/core/testing';
import { PlainHttp } from './plain-http';

describe('PlainHttp', () => {
  afterEach(() => vi.unstubAllGlobals());

  const search = (reply: Response) => {
    vi.stubGlobal('fetch', () => Promise.resolve(reply));
    return TestBed.inject(PlainHttp).get('https://maps.test/search', { q: 'school' }, 'https://us');
  };

  it.each(['application/json', 'text/plain'])('reads a record sent as %s', async (type) => {
    const reply = new Response('{"results":[1]}', { headers: { 'Content-Type': type } });
    expect(await search(reply)).toEqual({ results: [1] });
  });

  it.each([
    { what: 'another status', reply: new Response('{}', { status: 404 }) },
    { what: 'no record', reply: new Response('<html>') },
  ])('fails for $what', async ({ reply }) => {
    await expect(search(reply)).rejects.toThrow();
  });
});
