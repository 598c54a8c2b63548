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
    ['/booking-search?bookingref=R-1&email=a@b.test', 0],
    ['/login?returnUrl=%2Fbooking-search%3Fbookingref%3DR-1', 0],
  ])('at %s loads %i scripts', (address, count) => {
    Object.assign(environment, { gtmKey: 'GTM-1', gaKey: 'UA-1' });
    history.replaceState(null, '', address);
    addPageTags({});
    expect(tags()).toHaveLength(count);
  });
});
