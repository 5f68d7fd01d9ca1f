/*
 * Presses a phone's menu button before and after its drawer has loaded, and counts the calls that
 * reach a fake drawer.
 */
import { TestBed } from '@angular/core/testing';
import { MenuController } from '@ionic/angular/menu-controller';
import { AppPlatform } from '../platform/platform';
import { SideMenu } from './side-menu';

test('a drawer whose button is pressed while it loads opens once it is there', () => {
  const drawer = { open: vi.fn(), toggle: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: MenuController, useValue: drawer },
      { provide: AppPlatform, useValue: { phone: true } },
    ],
  });
  const menu = TestBed.inject(SideMenu);
  menu.toggle();
  menu.toggle();
  menu.drawerCame();
  // Two early presses are one wish to open, and don't cancel each other out.
  expect([drawer.open.mock.calls.length, drawer.toggle.mock.calls.length]).toEqual([1, 0]);
  menu.toggle();
  expect(drawer.toggle).toHaveBeenCalledOnce();
});
