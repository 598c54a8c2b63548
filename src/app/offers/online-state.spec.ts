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
  const getOfferedLeads = vi.fn();
  let state: OnlineState;
  let control: HTMLInputElement;

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: AnnouncementService, useValue: { checkInOut } },
        { provide: LeadAnalytics, useValue: { createGA: vi.fn() } },
        { provide: LeadOffers, useValue: { getOfferedLeads } },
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
    expect(getOfferedLeads).toHaveBeenCalledOnce();
  });

  it('puts the switch back when the service refuses or can’t be reached', async () => {
    checkInOut.mockResolvedValueOnce({ Code: '1' });
    await goOffline();
    expect(control.checked).toBe(true);
    checkInOut.mockRejectedValueOnce(new Error('no network'));
    await expect(goOffline()).rejects.toThrow('no network');
    expect(control.checked).toBe(true);
  });

  it('sends nothing for a user without a profile', async () => {
    TestBed.inject(GlobalService).UserProfile = undefined;
    control.checked = true;
    await state.onCheckInOut(control);
    expect(checkInOut).not.toHaveBeenCalled();
    expect(control.checked).toBe(false);
  });
});
