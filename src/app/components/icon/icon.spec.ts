/*
 * Checks that an icon from the first script draws immediately, while another triggers the import.
 */
import { TestBed } from '@angular/core/testing';
import { Icon } from './icon';

/**
 * Returns a getter, so that the path can be read again after loading.
 */
const drawn = (name: string) => {
  const icon = TestBed.createComponent(Icon);
  icon.componentRef.setInput('name', name);
  icon.detectChanges();
  return () => icon.nativeElement.querySelector('path').getAttribute('d');
};

test('the login page has its icons at once; all others come when one of them is wanted', async () => {
  expect(drawn('eye')()).toMatch(/^M/);
  const other = drawn('bell');
  await vi.waitFor(() => expect(other()).toMatch(/^M/));
});
