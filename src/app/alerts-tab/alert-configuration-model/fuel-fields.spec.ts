/*
 * Renders `FuelFields` with a real form and a fake `CommonService`, to check what happens to a
 * level that the component refuses.
 */
import { TestBed } from '@angular/core/testing';
import { recordForm } from '../../components/record-form/form';
import { FakeCommon } from '../../services/testing/fake-common';
import { newRule, type RuleEntries } from './entries';
import { limitFields } from './fields';
import { FuelFields } from './fuel-fields';

test('a fuel level that is not taken, because no vehicle is chosen, does not stay in its field', async () => {
  const common = new FakeCommon();
  TestBed.configureTestingModule({ providers: [common.provider] });
  const form = TestBed.runInInjectionContext(() =>
    recordForm<RuleEntries>({
      record: () => newRule('FUEL MAX THRESHOLD', ''),
      fields: entries => limitFields(entries, false),
      save: async () => ({}),
    }),
  );
  const fixture = TestBed.createComponent(FuelFields);
  // With no vehicles the capacity is 0, so `fits` takes the branch that shows the toast, while the
  // constructor's effect does nothing.
  for (const [name, value] of Object.entries({ form, vehicles: [], listed: false, fuelIn: 'Litre' }))
    fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  // The template puts the level before the quantity, so the first input is the level.
  const [level] = (fixture.nativeElement as HTMLElement).querySelectorAll('input');
  level.value = '7';
  level.dispatchEvent(new Event('input'));
  await fixture.whenStable();
  // The input itself already holds '7' after typing, so checking the form alone would not show
  // that the field was cleared.
  expect([level.value, form.entered().level]).toEqual(['', '']);
  expect(common.presentToast).toHaveBeenCalledWith('Please select the Plate No');
});
