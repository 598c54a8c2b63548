import {
  dateOrAsIs,
  formatDayAndTime,
  minutesBetween,
  readDay,
  readDayAndTime,
  storedDay,
} from './dates';

const zones = ['America/Los_Angeles', 'UTC', 'Asia/Singapore', 'Asia/Hong_Kong', 'Asia/Tokyo'];
describe.each(zones)('dates in %s', (zone) => {
  beforeEach(() => void vi.stubEnv('TZ', zone));
  afterEach(() => void vi.unstubAllEnvs());

  it.each([
    ['05/03/2021', 'dd/MM/yyyy'],
    ['5-3-2021', 'dd/MM/yyyy'],
    ['5-3-21', 'dd/MM/yy'],
    ['2021-03-05', 'yyyy-MM-dd'],
    ['05 Mar 2021', 'dd MMM yyyy'],
    ['March 5, 2021', 'MMMM d, yyyy'],
    ['20210305', 'yyyyMMdd'],
  ])('reads the day of "%s" in %s', (text, pattern) => {
    expect(readDay(text, pattern)).toEqual(new Date(2021, 2, 5));
  });

  it.each(['', '31/02/2021', '05/13/2021', 'soon', '05/03', '050388', '05/03/198', '05/03/20211'])(
    'reads no day in "%s"',
    (text) => {
      expect(readDay(text, 'dd/MM/yyyy')).toBeNull();
    },
  );

  it('keeps the day and time as written, whatever their zone', () => {
    expect(readDayAndTime('2021-03-05T10:30:59Z')).toEqual(new Date(2021, 2, 5, 10, 30));
    expect(readDayAndTime('2021-03-05T00:00')).toEqual(new Date(2021, 2, 5));
    expect(readDayAndTime('2021-03-05')).toBeNull();
    expect(readDayAndTime(null)).toBeNull();
  });

  it.each([
    [2031, 3, 5, '2031-03-05T00:00:00'],
    // Hong Kong had summer time.
    [1970, 7, 5, '1970-07-05T00:00:00'],
    // Singapore put its clocks forward at midnight.
    [1982, 1, 1, '1982-01-01T00:00:00'],
  ])('stores the day %i-%i-%i as %s, and reads it back', (year, month, day, text) => {
    const date = new Date(year, month - 1, day);
    expect(storedDay(date)).toBe(text);
    expect(readDayAndTime(text)).toEqual(date);
  });

  it('writes the day of a text without time', () => {
    expect(dateOrAsIs('2021-3-5', 'dd/MM/yyyy')).toBe('05/03/2021');
    expect(dateOrAsIs('2021-3-5T09:30:00', 'dd/MM/yyyy HH:mm')).toBe('05/03/2021 09:30');
    expect(dateOrAsIs('2021-10-5T09:30:00', 'dd/MM/yyyy HH:mm')).toBe('05/10/2021 09:30');
    expect(dateOrAsIs('to be told', 'dd/MM/yyyy')).toBe('to be told');
    expect(formatDayAndTime(new Date(2021, 2, 5, 15, 7))).toBe('05 Mar 2021, 3:07 PM');
    expect(formatDayAndTime('15/03/2021 3:07 PM')).toBe('15/03/2021 3:07 PM');
    expect(formatDayAndTime(null)).toBe('');
  });

  it('counts minutes with their fraction and sign', () => {
    expect(minutesBetween('2021-03-05T10:00', '2021-03-05T10:01:30')).toBe(1.5);
    expect(minutesBetween('2021-03-05T10:00', '2021-03-05T09:00')).toBe(-60);
  });
});
