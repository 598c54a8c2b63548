import { TestBed } from '@angular/core/testing';
import { environment } from '#core/environment/environment';
import { Chat } from './chat';

describe('Chat', () => {
  afterEach(() => {
    environment.INTERCOM_APP_ID = '';
    vi.doUnmock('@intercom/messenger-js-sdk');
  });

  it('loads the messenger only with an app id, and restarts it for the next user', async () => {
    const script = document.head.appendChild(document.createElement('script'));
    const chat = TestBed.inject(Chat);
    await chat.signIn('ann@demo.test');
    expect(window.Intercom).toBeUndefined();

    environment.INTERCOM_APP_ID = 'app1';
    await chat.signIn('ann@demo.test');
    expect(document.querySelector('script[src$="app1"]')).not.toBeNull();
    const calls = vi.fn();
    window.Intercom = calls;
    await chat.signOut();
    await chat.signIn('bo@demo.test');
    expect(calls).toHaveBeenCalledWith('shutdown');
    expect(calls).toHaveBeenCalledWith('boot', expect.objectContaining({ email: 'bo@demo.test' }));
    document.querySelector('script[src$="app1"]')?.remove();
    script.remove();
  });

  it('tries again after a messenger that could not be loaded', async () => {
    environment.INTERCOM_APP_ID = 'app1';
    vi.doMock('@intercom/messenger-js-sdk', () => Promise.reject(new Error('offline')));
    const chat = TestBed.inject(Chat);
    await expect(chat.signIn('ann@demo.test')).rejects.toThrow();
    const Intercom = vi.fn();
    vi.doMock('@intercom/messenger-js-sdk', () => ({ Intercom, onUnreadCountChange: vi.fn() }));
    await chat.signIn('ann@demo.test');
    expect(Intercom).toHaveBeenCalledOnce();
  });
});
