import { environment } from '#core/environment/environment';
import { addPageTags } from './page-tags';

describe('addPageTags', () => {
  const tags = () => [...document.head.querySelectorAll('script[src*="google"]')];

  afterEach(() => {
    Object.assign(environment, { gtmKey: '', gaKey: '' });
    history.replaceState(null, '', '/');
    for (const tag of tags()) tag.remove();
  });

  it.each([
    ['/login', 2],
    ['/reset-password/some-id', 0],
  ])('at %s loads %i scripts', (address, count) => {
    Object.assign(environment, { gtmKey: 'GTM-1', gaKey: 'UA-1' });
    history.replaceState(null, '', address);
    addPageTags({});
    expect(tags()).toHaveLength(count);
  });
});
