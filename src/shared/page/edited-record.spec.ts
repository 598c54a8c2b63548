import { TestBed } from '@angular/core/testing';
import { NotificationService } from '#core/feedback/notification.service';
import { EditedRecord } from './edited-record';

it('saves once more after lost replies, without a question and without undoing what others have changed', async () => {
  const choose = vi.fn();
  TestBed.overrideProvider(NotificationService, { useValue: { choose } });
  const inWords = () => ({ title: '', text: '' });
  const record = TestBed.runInInjectionContext(
    () => new EditedRecord<{ name: string; phone: string }>(inWords),
  );
  const before = { name: 'Ida', phone: '1' };
  const save = (name: string, now: object) => {
    const entered = { ...before, name };
    return record.partsToSave({ entered, shown: before, before, now: { ...before, ...now } });
  };

  expect(await save('Ada', { phone: '2' })).toEqual({ name: 'Ada', phone: '2' });
  expect(await save('Eda', { name: 'Ada', phone: '2' })).toEqual({ name: 'Eda', phone: '2' });
  // The second save never arrived.
  expect(await save('Uda', { name: 'Ada', phone: '2' })).toEqual({ name: 'Uda', phone: '2' });
  expect(choose).not.toHaveBeenCalled();
});
