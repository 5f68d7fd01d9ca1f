/*
 * Checks the spinners, toasts and questions of `CommonService`, with Ionic's three controllers
 * replaced by `Overlay` objects that list what is on the screen. A test calls the service, moves
 * the fake clock, presses buttons through that list and compares what is left. Overlays appear and
 * close over promises, so most steps need a `turn` or an await before the list is up to date.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { ToastController } from '@ionic/angular/toast-controller';
import { languageInitializer } from '../../environments/environment';
import { CommonService } from './common.service';
import { Overlays } from './overlays';

/** Stands for Ionic: remembers what is on the screen, and takes a turn to show it. */
class Overlay {
  /**
   * In order of appearance: the last one is what the controller's `dismiss` closes. An overlay
   * that was created but not yet presented isn't in it.
   */
  shown: { options: any; style: Record<string, string>; press: (role: string, values?: object) => void }[] = [];

  create = async (options: any) => {
    // The promise's executor runs at once, so `end` is set before anybody can press.
    let end!: (result: object) => void;
    const closed = new Promise(resolve => (end = resolve));
    // Takes the overlay off the screen before the promise settles, so whoever waits for the
    // closing already finds the list without it.
    const press = (role = '', values?: object) => {
      this.shown = this.shown.filter(one => one !== overlay);
      end({ role, data: { values } });
    };
    const style: Record<string, string> = {};
    const overlay = { options, style, press };
    return {
      style: { setProperty: (name: string, value: string) => (style[name] = value) },
      shadowRoot: { querySelector: () => ({ offsetHeight: 20 * options.message?.split(' ').length }) },
      // The extra turn leaves a gap between creating and showing, in which a dismissal can arrive.
      present: async () => {
        await Promise.resolve();
        this.shown.push(overlay);
      },
      dismiss: async () => press(),
      onWillDismiss: () => closed,
      onDidDismiss: () => closed,
      addEventListener: () => undefined,
      querySelector: () => null,
    };
  };
  /**
   * Rejects if nothing is shown, so a dismissal that comes too early doesn't pass unnoticed.
   */
  dismiss = async () => (this.shown.length ? this.shown.at(-1)!.press('') : Promise.reject(new Error('none')));
}
/**
 * Runs timers that are due within 5 ms, and the promise callbacks in between. That is little
 * enough not to reach the limits of seconds tested below.
 */
const turn = async () => void (await vi.advanceTimersByTimeAsync(5));

let common: CommonService;
let loaders: Overlay, toasts: Overlay, alerts: Overlay;

beforeEach(async () => {
  loaders = new Overlay();
  toasts = new Overlay();
  alerts = new Overlay();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      { provide: LoadingController, useValue: loaders },
      { provide: ToastController, useValue: toasts },
      { provide: AlertController, useValue: alerts },
    ],
  });
  common = TestBed.inject(CommonService);
  await TestBed.inject(Overlays).load();
  // Comes after the loading, so that any timer used there still runs on the real clock.
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

test('many who wait share one spinner, and one answer ends it', async () => {
  await Promise.all([common.presentLoader(), common.presentLoader(), common.presentLoader()]);
  expect(loaders.shown.length).toBe(1);
  // Three requests for a spinner need just one dismissal: they aren't counted. The second
  // dismissal finds nothing to close and must not fail.
  await common.dismissLoader();
  await common.dismissLoader();
  expect([loaders.shown.length, common.isLoading]).toEqual([0, false]);
});

test('a spinner that is no longer needed when it appears goes at once, and the next one stays', async () => {
  // Nothing is awaited between the calls, so the dismissal arrives while the first spinner is
  // still on its way. The one that remains belongs to the third call.
  const calls = [common.presentLoader(), common.dismissLoader(), common.presentLoader()];
  await Promise.all(calls);
  expect(loaders.shown.length).toBe(1);
  await common.dismissLoader();
  expect(loaders.shown).toEqual([]);
});

test('the spinner stays until the last of several answers, and a failed call elsewhere does not end it', async () => {
  const ends: (() => void)[] = [];
  const answers = [1, 2].map(() => common.waitFor(new Promise<void>(end => ends.push(end))));
  ends[0]();
  await answers[0];
  // This is what `AjaxService` does after a failed call. It must not close the spinner while the
  // second `waitFor` is still pending.
  await common.dismissLoader();
  expect(loaders.shown.length).toBe(1);
  ends[1]();
  await answers[1];
  expect(loaders.shown).toEqual([]);
});

test("an old spinner's clock leaves a new one alone", async () => {
  await common.presentLoader();
  await common.dismissLoader();
  await vi.advanceTimersByTimeAsync(190_000);
  await common.presentLoader();
  // The clock now stands at 210 seconds: past the limit of the first spinner, but the new one is
  // just 20 seconds old.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(loaders.shown.length).toBe(1);
});

test('no spinner stays for longer than 200 seconds', async () => {
  await common.presentLoader();
  await vi.advanceTimersByTimeAsync(199_000);
  expect(loaders.shown.length).toBe(1);
  await vi.advanceTimersByTimeAsync(1_000);
  expect([loaders.shown.length, common.isLoading]).toEqual([0, false]);
});

test('a toast stays for four seconds; nothing to say makes none', async () => {
  await common.presentToast('');
  await common.presentToast('Link copied');
  // `Overlay` doesn't close anything by time, so the duration is checked as an option. The single
  // entry also shows that the empty text made no toast.
  expect(toasts.shown.map(({ options }) => options)).toMatchObject([{ message: 'Link copied', duration: 4000 }]);
});

test('toasts close with their page, except for those that have just appeared', async () => {
  await common.presentToast('Link copied');
  await vi.advanceTimersByTimeAsync(2000);
  // When the page changes, the first toast is two seconds old and this one has just appeared, so
  // only the first goes.
  await common.presentToast('Changes saved');
  void TestBed.inject(Router).navigateByUrl('/');
  await turn();
  expect(toasts.shown.map(({ options }) => options.message)).toEqual(['Changes saved']);
});

test('toasts that are there together stand beside each other, however tall they are', async () => {
  const places = () => toasts.shown.map(({ style }) => style['--beside']);
  for (const text of ['One', 'Two lines', 'Three']) await common.presentToast(text);
  // The mock's height is 20 pixels a word, and the places show a gap of 8. 'One' takes 20, so the
  // next stands at 28; 'Two lines' takes 40, so the third stands at 28 + 40 + 8 = 76. Once the
  // first has closed, the others move up to 0 and 48.
  expect(places()).toEqual(['0px', '28px', '76px']);
  toasts.shown[0].press('');
  await turn();
  expect(places()).toEqual(['0px', '48px']);
});

test('a question answers with the pressed button, and with its entries where it has some', async () => {
  const answer = common.ask({ header: 'Delete?', buttons: ['Cancel', 'Delete'] });
  await turn();
  alerts.shown[0].press('Delete');
  expect(await answer).toBe('Delete');

  for (const [button, entries] of [
    ['Cancel', null],
    ['Ok', { pass: 'typed' }],
  ] as const) {
    const entered = common.enter({ buttons: ['Cancel', 'Ok'] }, [{ name: 'pass', type: 'password' }]);
    await turn();
    // The values are handed over with either button, so the null for 'Cancel' comes from the
    // choice of button and not from missing entries.
    alerts.shown[0].press(button, { pass: 'typed' });
    expect(await entered).toEqual(entries);
  }
});

test('a double click asks one question', async () => {
  const [first, second] = [1, 2].map(() => common.ask({ header: 'Start?', buttons: ['Ok'] }));
  // The second question is answered with null at once, without an alert of its own, while the
  // first still waits for its button.
  expect(await second).toBeNull();
  expect(alerts.shown.length).toBe(1);
  alerts.shown[0].press('Ok');
  expect(await first).toBe('Ok');
});

test('one alert says that there is no connection, until there is one', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  dispatchEvent(new Event('offline'));
  await turn();
  void common.networkChecker();
  void common.networkChecker();
  await turn();
  expect(alerts.shown.length).toBe(1);
  // Pressing the button closes the alert, but there is still no connection, so one is on the
  // screen again after a turn.
  alerts.shown[0].press('Connected');
  await turn();
  expect(alerts.shown.length).toBe(1);
  // `fetch` still rejects here: the event is enough to take the alert away.
  dispatchEvent(new Event('online'));
  await turn();
  expect(alerts.shown.length).toBe(0);
});

test('a change of direction is announced, the first one is not', () => {
  const heard: string[] = [];
  common.updateLanguageDir.subscribe(direction => heard.push(direction));
  for (const direction of ['ltr', 'rtl', 'ltr'] as const) {
    languageInitializer.directory = direction;
    TestBed.tick();
  }
  // The empty string is what a new subscriber gets first. The initial 'ltr' adds nothing to it;
  // the two changes after it do.
  expect(heard).toEqual(['', 'rtl', 'ltr']);
});

test('a message appears even if the connection was lost before Ionic had loaded', async () => {
  // The setup has already loaded the overlays, so this failure applies to whatever asks for them
  // from here on.
  vi.spyOn(TestBed.inject(Overlays), 'load').mockRejectedValue(new TypeError('no network'));
  // a component that another file's test has left in the shared document may be an alert as well
  const message = () => document.querySelector('.bare-toast[role=alert]');
  // `waitFor` has to pass the rejection on, or the `catch` that shows the message wouldn't run.
  const answer = common.waitFor(Promise.reject(new Error('away'))).catch(() => common.presentToast('Try again'));
  await turn();
  await answer;
  expect(message()?.textContent).toBe('Try again');
  // The message in the plain page element goes after the same four seconds as a toast.
  await vi.advanceTimersByTimeAsync(4000);
  expect(message()).toBeNull();
});
