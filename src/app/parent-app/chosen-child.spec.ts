import { TestBed } from '@angular/core/testing';
import type { StudentCardRecord } from '../interfaces/parent';
import { Session } from '../services/session';
import { ChosenChild } from './chosen-child';

test('the chosen child is forgotten when another parent signs in', async () => {
  const session = TestBed.inject(Session);
  const { card } = TestBed.inject(ChosenChild);
  session.open('parent', { company: '0551234567', user: '0551234567' });
  card.set({ studentName: 'Ali' } as StudentCardRecord);
  expect(card()?.studentName).toBe('Ali');
  session.open('parent', { company: '0557654321', user: '0557654321' });
  expect(card()).toBeNull();
  await session.forget();
});
