import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { AnnouncementService } from '#core/announcements/announcement.service';
import { CommunicationService } from '#core/events/communication.service';
import { GlobalService } from '#core/state/global.service';
import { LeadAnalytics } from '#domain/leads/lead-analytics';
import { LeadOffers } from './lead-offers';
import { OnlineState } from './online-state';

describe('OnlineState', () => {
  const checkInOut = vi.fn();
  const isOnline = vi.fn();
  const clearTimer = vi.fn();
  const getOfferedLeads = vi.fn();
  let state: OnlineState;
  let control: HTMLInputElement;

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: AnnouncementService, useValue: { checkInOut, isOnline } },
        { provide: LeadAnalytics, useValue: { createGA: vi.fn() } },
        { provide: LeadOffers, useValue: { clearTimer, getOfferedLeads } },
      ],
    });
    state = TestBed.inject(OnlineState);
    control = document.createElement('input');
    control.type = 'checkbox';
    TestBed.inject(GlobalService).UserProfile = { Id: 1, FullName: 'Ben', IsOnline: true };
  });

  /** The user moves the switch, which shows online, to offline. */
  const goOffline = () => {
    control.checked = false;
    return state.onCheckInOut(control);
  };

  it('goes offline once, and notifies the lead list', async () => {
    const told: number[] = [];
    TestBed.inject(CommunicationService)
      .onCheckInOut()
      .subscribe((kind) => told.push(kind));
    checkInOut.mockResolvedValue({ Code: '0' });
    await Promise.all([goOffline(), goOffline()]);
    expect(checkInOut.mock.calls).toEqual([[0]]);
    expect({ told, online: state.isOnline(), checked: control.checked }).toEqual({
      told: [0],
      online: false,
      checked: false,
    });
    expect(clearTimer).toHaveBeenCalledBefore(getOfferedLeads);
    expect(getOfferedLeads).toHaveBeenCalledOnce();
  });

  it('puts the switch back when the service refuses, and asks again when no reply came', async () => {
    checkInOut.mockResolvedValueOnce({ Code: '1' });
    await goOffline();
    expect(control.checked).toBe(true);
    checkInOut.mockRejectedValueOnce(new Error('no reply'));
    isOnline.mockResolvedValue({ AgentLists: [{ Id: 1, FullName: 'Ben', IsOnline: false }] });
    await expect(goOffline()).rejects.toThrow('no reply');
    await vi.waitFor(() => expect(state.isOnline()).toBe(false));
  });

  it('stays offline when an earlier reading comes late', async () => {
    let reply!: (profile: object) => void;
    isOnline.mockReturnValue(new Promise((resolve) => (reply = resolve)));
    const read = state.setUserIsOnline();
    checkInOut.mockResolvedValue({ Code: '0' });
    await goOffline();
    reply({ AgentLists: [{ Id: 1, FullName: 'Ben', IsOnline: true }] });
    await read;
    expect(state.isOnline()).toBe(false);
  });

  it('sends nothing for a user without a profile', async () => {
    TestBed.inject(GlobalService).UserProfile = undefined;
    control.checked = true;
    await state.onCheckInOut(control);
    expect(checkInOut).not.toHaveBeenCalled();
    expect(control.checked).toBe(false);
  });
});
