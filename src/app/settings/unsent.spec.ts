/*
 * Registers three cards, two of them with unsent entries, and leaves the page twice through
 * PageForms. The question has to name just those two.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { LiveVehicleRecord } from '../interfaces/live';
import { PageForms } from '../services/page-forms';
import { FakeCommon } from '../services/testing/fake-common';
import { Unsent } from './unsent';

test('leaving with entries that were not sent names the vehicle and the cards that have them', async () => {
  const common = new FakeCommon();
  TestBed.configureTestingModule({ providers: [common.provider] });
  const unsent = TestBed.inject(Unsent);
  // The plate holds two spellings around a separator; the question shows the first.
  unsent.vehicle = () => ({ plateNo: 'KHB 1207@,@ك هـ ب 1207' }) as LiveVehicleRecord;
  const typed = new Set(['Fuel tank', 'Inputs']);
  for (const name of ['Alerts', 'Fuel tank', 'Inputs'])
    unsent.watch({ name, unsaved: () => typed.has(name), reset: () => typed.delete(name) }, TestBed.inject(DestroyRef));

  const forms = TestBed.inject(PageForms);
  common.ask.mockResolvedValue('Leave');
  expect(await forms.mayLeave()).toBe(true);
  expect(common.ask.mock.lastCall![0].subHeader).toBe('KHB 1207: Fuel tank, Inputs');
  // After "Leave" the entries have been reset, which empties `typed`, so leaving again asks
  // nothing.
  expect(await forms.mayLeave()).toBe(true);
  expect(common.ask).toHaveBeenCalledOnce();
});
