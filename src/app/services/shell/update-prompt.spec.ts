/*
 * Offers the app a version through the settings of the login, and notes in `done` whether the user
 * was asked and which store page was opened. The fake question opens the store at once, as if the
 * user had agreed.
 */
import { TestBed } from '@angular/core/testing';
import { app } from '../../../environments/environment';
import { Session } from '../session';
import { CommonService, type Question } from '../common.service';
import { Host } from '../platform/host';
import { AppPlatform } from '../platform/platform';
import { forgetStored } from '../stored';
import { signIn } from '../testing/sign-in';
import { UpdatePrompt } from './update-prompt';

const done: string[] = [];

async function check(offered: unknown, login = 'mobile') {
  done.length = 0;
  app.package = 'com.example.app';
  TestBed.configureTestingModule({
    providers: [
      {
        provide: CommonService,
        useValue: {
          ask: async ({ opens }: Question) => {
            done.push('asked');
            opens!();
            return 'update';
          },
        },
      },
      { provide: AppPlatform, useValue: { login } },
      { provide: Host, useValue: { openStore: (id: string) => done.push(id) } },
    ],
  });
  signIn({ applicationSettings: JSON.stringify({ appComVersion: { [app.appName]: offered } }) });
  const prompt = TestBed.inject(UpdatePrompt);
  // `asked` is set before the first call waits for its answer, so the second finds it set and
  // returns.
  await Promise.all([prompt.appUpdate(), prompt.appUpdate()]);
  return done;
}
afterEach(forgetStored);

// The parts must be compared as numbers: as text, '2.10.0' would sort before '2.2.9'.
test('a newer version leads to the store, and the user stays signed in', async () => {
  expect(await check('2.10.0')).toEqual(['asked', 'com.example.app']);
  expect(TestBed.inject(Session).isOpen()).toBe(true);
});

test.each([
  ['the same version', app.appVersion],
  ['an older version', '2.2.9'],
  ['no version', undefined],
  ['a desktop', '2.10.0', 'desktop'],
])('%s shows nothing', async (_, offered, login?: string) => {
  // Rows without a login get the default 'mobile', so that only their version stops them. The
  // desktop is offered a newer one and is stopped by its login alone.
  expect(await check(offered, login)).toEqual([]);
});
