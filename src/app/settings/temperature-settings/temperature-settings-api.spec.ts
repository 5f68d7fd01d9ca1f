/*
 * Saves an empty list against a faked server answer and checks that only "c" or "success" counts
 * as accepted, while an empty or missing text means that nothing was saved.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { TemperatureSettingsApi } from './temperature-settings-api';

test.each([
  ['c', true],
  ['success', true],
  ['f', false],
  ['', false],
  [null, false],
])('the answer %j to a save means %s', async (reply, saved) => {
  TestBed.configureTestingModule({
    providers: [{ provide: AjaxService, useValue: { ajaxPostWithString: () => of(reply) } }],
  });
  expect(await TestBed.inject(TemperatureSettingsApi).save([], 'All')).toBe(saved);
});
