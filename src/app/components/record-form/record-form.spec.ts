/*
 * Drives a complete form through its page elements, as a user would: it types into fields found by
 * their labels, submits, and then looks at the marks, the cursor and the values handed to a mocked
 * `save`. A small component over a driver record supplies the fields and rules, and `open` puts it
 * into a dialog element and returns the actions that the tests combine. The list of countries, the
 * deletion and the mocks are shared by all tests, so each test sets up the answers it depends on.
 * Saving and asking are asynchronous, hence a test has to wait for an action to settle before it
 * checks the result.
 */
import { ChangeDetectionStrategy, Component, ErrorHandler, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { storageVariable } from '../../../environments/environment';
import { oldValues } from '../../domain/audit';
import type { Load } from '../../services/load';
import { CommonService } from '../../services/common.service';
import { Texts } from '../../services/texts';
import { LostAnswers } from '../../services/server/lost-answers';
import type { Choices, FieldOf } from '../field/entry';
import { type Outcome, recordForm } from './form';
import { RecordForm, type Removal } from './record-form';

/**
 * Values have the form in which they are saved: a salary is the text "1250", a date "2027-12-12",
 * a time "22:00". `note` has no field in the form, which lets a test prove that such a value
 * passes through a save untouched.
 */
interface Driver {
  name: string;
  telNo: string;
  nationality?: string;
  zones?: string[];
  note?: string | null;
  since?: string;
  salary?: string;
  start?: string;
}

/**
 * Shared by the tests and not reset by `open`: a test that relies on certain choices, or on a list
 * that is still loading, has to set it before it opens the form.
 */
const countries = signal<Load<Choices>>({ state: 'loading' });
/**
 * The component binds this very object, so a spy on its `run` replaces what the Delete button
 * does. Such a spy must be restored, or it stays in place for later tests.
 */
const removal: Removal = { message: 'Delete?', run: async () => ({ done: true, tell: 'Deleted' }) };
/**
 * Receives the whole record and the text that `oldValues` makes of the values before the change.
 * `open` gives it a successful answer, which a test may replace afterwards.
 */
const save = vi.fn<(driver: Driver, oldValue: string) => Promise<Outcome<Driver>>>();

/** A form whose fields are plain: a table of them, the record that fills them, and what saves it. */
@Component({
  selector: 'app-driver-form',
  imports: [RecordForm],
  template: `<app-record-form heading="Driver" [form]="form" [remove]="remove" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class DriverForm {
  /**
   * Without a value the form starts with an empty name and number, and counts as adding a record.
   */
  readonly value = input<Driver>();

  /**
   * Only the name and the number are required. The zones follow the country, so a different
   * country empties them.
   */
  private readonly fields: FieldOf<Driver>[] = [
    { key: 'name', label: 'Operator Name', required: 'Enter a name.', title: 'Driver' },
    { key: 'telNo', label: 'Contact', kind: 'phone', required: 'Enter a number.', half: true },
    { key: 'nationality', label: 'Country', kind: 'choice', choices: countries, half: true },
    {
      key: 'zones',
      label: 'Zones',
      kind: 'choices',
      // "Day" is also used as a country in the test of translations: the same word has to be
      // translated there, but not here, where `named` is set.
      choices: () => ['North', 'Day'],
      named: true,
      follows: 'nationality',
    },
    { key: 'since', label: 'Hired on', kind: 'date' },
    { key: 'salary', label: 'Salary', kind: 'number' },
    { key: 'start', label: 'Works from', kind: 'time' },
  ];
  /**
   * There is no `stored` rule, so a save goes straight to `save` without reading the record anew.
   * That is why `adds` has to tell whether a lost answer could lead to a second record.
   */
  protected readonly form = recordForm<Driver>({
    record: () => this.value() ?? { name: '', telNo: '' },
    fields: () => this.fields,
    adds: () => !this.value(),
    save: (driver, changed) => save(driver, oldValues(changed, this.value(), { optName: 'name', cntctNo: 'telNo' })),
  });
  protected readonly remove = removal;
}

describe('a form', () => {
  // `waitFor` hands the answer straight back, so no spinner delays an outcome. `presentToast`
  // gives no toast unless a test supplies one, and `ask` resolves to the label of the button that
  // the user would press.
  const common = { waitFor: (answer: unknown) => answer, presentToast: vi.fn(), ask: vi.fn() };
  const dismiss = vi.fn();
  // Waits for one timer, by which time the promises that are already able to resolve have run
  // their course. It also outlasts the timer with which `mayLeave` forgets its last answer.
  const settle = () => new Promise(done => setTimeout(done));

  // Clearing the mocks removes their recorded calls, but `save` needs its successful answer set
  // again, since an earlier test may have left a failing one.
  async function open(value?: Driver) {
    vi.clearAllMocks();
    save.mockResolvedValue({ done: true, tell: 'Updated' });
    TestBed.configureTestingModule({
      providers: [
        { provide: CommonService, useValue: common },
        { provide: ErrorHandler, useValue: { handleError: vi.fn() } },
      ],
    });
    const fixture = TestBed.createComponent(DriverForm);
    const dialog = Object.assign(document.createElement('ion-modal'), { dismiss }) as HTMLIonModalElement;
    // The dialog has to be in the document, because only elements there can take the focus that
    // many tests check. Lookups start from this dialog, so one left by an earlier form does not
    // get in the way.
    dialog.append(fixture.nativeElement);
    document.body.append(dialog);
    fixture.componentRef.setInput('value', value);
    await fixture.whenStable();
    // Takes the first label that contains the text, then the element that the label points to.
    // That may be an input, a select or a button, whatever the type says.
    const field = (label: string) => {
      const name = [...dialog.querySelectorAll('label')].find(({ textContent }) => textContent?.includes(label))!;
      return dialog.querySelector<HTMLInputElement>(`#${name.htmlFor}`)!;
    };
    return {
      field,
      // Sends only the event for typing, as if the cursor were still in the field. Tests about
      // what happens on leaving it send `blur` themselves.
      enter: async (label: string, text: string) => {
        field(label).value = text;
        field(label).dispatchEvent(new Event('input', { bubbles: true }));
        await fixture.whenStable();
      },
      // A plain event has no `submitter`, so `press` accepts it whatever the last click was. The
      // timer lets the save finish, and the wait after it lets the page draw the faults and move
      // the cursor.
      submit: async () => {
        dialog.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
        await settle();
        await fixture.whenStable();
      },
      // Asks the function that the dialog would call before closing; true means that it may close.
      closes: async () => (dialog.canDismiss as () => Promise<boolean>)(),
      press: async (label: string) => {
        dialog.querySelector<HTMLElement>(`[aria-label=${label}]`)!.click();
        await settle();
      },
      stable: () => fixture.whenStable(),
      // Replaces the record by an equal copy right after the dialog has appeared, like data that
      // arrives late. The cursor must end up in the right place all the same.
      present: async () => {
        dialog.dispatchEvent(new Event('didPresent'));
        fixture.componentRef.setInput('value', { ...value });
        await fixture.whenStable();
      },
    };
  }

  it('translates the words to choose from, but no names that users have given', async () => {
    countries.set({ state: 'ready', value: ['India', 'Day'] });
    const arabic = { t: (key: string) => (key === 'Day' ? 'اليوم' : key) };
    // The override must come before `open` creates the component, as `recordForm` fetches its
    // `Texts` at that moment.
    TestBed.overrideProvider(Texts, { useValue: Object.assign(new Texts(), arabic) });
    const { field } = await open({ name: 'Amal', telNo: '1', zones: ['Day'] });
    const words = [...field('Country').querySelectorAll('option')].map(option => option.textContent);
    expect(words).toEqual(['', 'India', 'اليوم']);
    const names = [...document.querySelectorAll('[role=group] .pick')].map(label => label.textContent!.trim());
    expect(names).toEqual(['North', 'Day']);
  });

  // Nothing is marked before the first try to save, because `check` reports faults only for fields
  // in `tried`. With the name filled in, the number is the first wrong field, so it gets the
  // cursor. Its mark goes as soon as it holds something, without another try.
  it('says at its field what is missing, and puts the cursor there', async () => {
    const { enter, field, submit } = await open();
    expect(field('Contact').getAttribute('aria-invalid')).toBeNull();
    await enter('Operator Name', 'Ali');
    await submit();
    expect(save).not.toHaveBeenCalled();
    expect(document.activeElement).toBe(field('Contact'));
    expect(document.getElementById(field('Contact').getAttribute('aria-describedby')!)!.textContent).toBe(
      'Enter a number.',
    );
    await enter('Contact', '٠٥٥ 12،٠٥٥ 13');
    expect(field('Contact').value).toBe('055 12,055 13');
    expect(field('Contact').getAttribute('aria-invalid')).toBeNull();
  });

  it('saves nothing while a field is only half filled, such as a time without its minutes', async () => {
    const { field, submit } = await open({ name: 'Amal', telNo: '1' });
    // Text set by a script does not make an input report `badInput`, so the test pretends it. The
    // form then refuses the field although its value, "Amal", is valid, since `submit` passes on
    // the field's name as `at`.
    const half = vi.spyOn(field('Operator Name'), 'validity', 'get');
    half.mockReturnValue({ badInput: true } as ValidityState);
    await submit();
    expect(save).not.toHaveBeenCalled();
    expect(document.activeElement).toBe(field('Operator Name'));
    half.mockRestore();
    await submit();
    expect(save).toHaveBeenCalledOnce();
  });

  it('saves nothing while a typed date is none, and keeps it to be put right', async () => {
    const { enter, field, submit } = await open({ name: 'Amal', telNo: '1' });
    const type = async (date: string) => {
      await enter('Hired on', date);
      field('Hired on').dispatchEvent(new Event('blur'));
      await submit();
    };
    // June has 30 days, so the form holds no value for this text. `FormSubmit` notices that the
    // input is filled while the form's value is empty; without that, the record would be saved
    // without the date and the user would not know.
    await type('31/6/2027');
    expect(save).not.toHaveBeenCalled();
    expect(document.activeElement).toBe(field('Hired on'));
    expect(field('Hired on').value).toBe('31/6/2027');
    const message = () => field('Hired on').closest('app-field')!.querySelector('small')?.textContent;
    expect(message()).toContain('Enter a date.');
    await enter('Hired on', '');
    expect(message()).toBeUndefined();
    await type('12/12/2027');
    expect(save).toHaveBeenCalledWith(expect.objectContaining({ since: '2027-12-12' }), expect.anything());
  });

  it('reads a number from its whole text, which stays as it is typed until the field is left', async () => {
    const { enter, field, stable, submit } = await open({ name: 'Amal', telNo: '1', salary: '900' });
    // Each step must leave the text alone, even "1," and "1,25", which are only on the way to
    // 1,250. The save then gets "1250", while the field changes its own text only on `blur`.
    for (const typed of ['1', '1,', '1,2', '1,25', '1,250']) {
      await enter('Salary', typed);
      expect(field('Salary').value).toBe(typed);
    }
    await submit();
    expect(save).toHaveBeenCalledWith(expect.objectContaining({ salary: '1250' }), expect.anything());
    field('Salary').dispatchEvent(new Event('blur'));
    await stable();
    expect(field('Salary').value).toBe('1250');
  });

  it('reads a time in either script, and refuses what is none', async () => {
    const { enter, field, stable, submit } = await open({ name: 'Amal', telNo: '1', start: '08:00:00' });
    const time = () => field('Works from');
    expect(time().value).toBe('08:00');
    // Hours go up to 23, so this text is no time. Stored seconds are not shown: "08:00:00" appears
    // as "08:00".
    await enter('Works from', '25:00');
    time().dispatchEvent(new Event('blur'));
    await submit();
    expect(time().closest('app-field')!.querySelector('small')!.textContent).toContain('Enter a time.');
    await enter('Works from', '٢٢:٠٠');
    time().dispatchEvent(new Event('blur'));
    await stable();
    expect(time().value).toBe('22:00');
    await submit();
    expect(save).toHaveBeenCalledWith(expect.objectContaining({ start: '22:00' }), expect.anything());
  });

  it('has the browser ask before a half filled form is lost', async () => {
    const { enter, submit } = await open({ name: 'Amal', telNo: '1' });
    // `dispatchEvent` returns false if a listener has cancelled the event, which is how a page
    // makes the browser ask. After a save the edits become the record, so nothing is left to ask
    // about.
    const asks = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }));
    expect(asks()).toBe(false);
    await enter('Contact', '2');
    expect(asks()).toBe(true);
    await submit();
    expect(asks()).toBe(false);
  });

  it('opens a stored record with the cursor in the first field, even if an optional one is empty', async () => {
    const { field, present } = await open({ name: 'Ali', telNo: '1' });
    await present();
    expect(document.activeElement).toBe(field('Operator Name'));
  });

  it('opens with the cursor in the first field that must be filled, unless somebody has put it elsewhere', async () => {
    const { field, present } = await open({ name: 'Ali', telNo: '' });
    await present();
    expect(document.activeElement).toBe(field('Contact'));

    // `open` configures the test module, which is not allowed once a component has been created
    // from it. A second form in one test therefore needs a reset first.
    TestBed.resetTestingModule();
    const early = await open({ name: 'Ali', telNo: '' });
    early.field('Operator Name').focus();
    await early.present();
    expect(document.activeElement).toBe(early.field('Operator Name'));
  });

  it('sends values back as they came if they were not changed, and the old ones with a change', async () => {
    // None of these old values fits today's form: the zone "East" is not among the choices, and
    // `note` is null. They survive because only changed fields are laid over the record, here the
    // number alone. The old number "1" travels under the name that `save` maps it to.
    const driver = { name: 'Ali', telNo: '1', nationality: 'Old Land', zones: ['East'], note: null };
    const { enter, submit } = await open(driver);
    await enter('Contact', '2');
    await submit();
    expect(save).toHaveBeenCalledWith({ ...driver, telNo: '2' }, '{"cntctNo":"1","macIp":""}');
    expect(dismiss).toHaveBeenCalledWith(true);
  });

  it('keeps a stored choice that its list lacks, also when the list comes late', async () => {
    countries.set({ state: 'loading' });
    const { field, stable } = await open({ name: 'Ali', telNo: '1', nationality: 'Old Land' });
    const select = field('Country') as unknown as HTMLSelectElement;
    const shown = () => [...select.options].map(({ text }) => text);
    expect([select.value, shown()]).toEqual(['Old Land', ['', 'Old Land']]);
    countries.set({ state: 'ready', value: ['India', 'Oman'] });
    await stable();
    // The options are now the empty one, India, Oman and the stored "Old Land", at places 0 to 3.
    // The stored choice must stay on offer even while another is selected, or the user could not
    // return to it.
    select.selectedIndex = 1;
    select.dispatchEvent(new Event('change'));
    await stable();
    select.selectedIndex = 3; // and back
    select.dispatchEvent(new Event('change'));
    await stable();
    expect([select.value, shown()]).toEqual(['Old Land', ['', 'India', 'Oman', 'Old Land']]);
  });

  it('takes back a choice of a long list, too', async () => {
    // With 61 countries the field offers its options only after a click. The first of them stands
    // for no choice, so picking it saves an empty text.
    countries.set({ state: 'ready', value: Array.from({ length: 61 }, (_, i) => `Country ${i}`) });
    const { field, stable, submit } = await open({ name: 'Ali', telNo: '1', nationality: 'Country 7' });
    expect(field('Country').textContent).toContain('Country 7');
    field('Country').click();
    await stable();
    document.querySelector<HTMLElement>('[role=option]')!.click();
    await submit();
    expect(save).toHaveBeenCalledWith(expect.objectContaining({ nationality: '' }), expect.anything());
  });

  it('empties a field when the field that it depends on changes', async () => {
    countries.set({ state: 'ready', value: ['India', 'Oman'] });
    const { field, submit } = await open({ name: 'Ali', telNo: '1', nationality: 'India', zones: ['North'] });
    const select = field('Country') as unknown as HTMLSelectElement;
    // Place 1 is India, which was already chosen: the value is equal, so the zones stay. Place 2
    // is Oman, a real change, and `emptied` sets the zones to an empty text, not to an empty list.
    for (const [place, zones] of [
      [1, ['North']],
      [2, ''],
    ] as const) {
      select.selectedIndex = place;
      select.dispatchEvent(new Event('change'));
      await submit();
      expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ zones }), expect.anything());
    }
  });

  it('saves once, and stays as it is when that fails', async () => {
    const { enter, field, submit, closes } = await open({ name: 'Ali', telNo: '1' });
    await enter('Operator Name', 'Sara');
    for (const failure of [
      Promise.reject(new Error('away')),
      Promise.resolve({ tell: 'Taken', at: 'telNo' as const }),
    ]) {
      save.mockReturnValue(failure);
      // The second submit arrives while `sending` is set and is dropped, so two rounds make two
      // calls, not four. The first round ends in the general message, as the call threw; the
      // second shows its own message and moves the cursor to the field named by `at`.
      await Promise.all([submit(), submit()]);
      expect(field('Operator Name').value).toBe('Sara');
    }
    expect(save).toHaveBeenCalledTimes(2);
    expect(common.presentToast.mock.calls).toEqual([['That did not work. Try again.'], ['Taken']]);
    expect(document.activeElement).toBe(field('Contact'));
    expect(field('Contact').closest('app-field')!.textContent).toContain('Taken');
    expect(dismiss).not.toHaveBeenCalled();

    common.ask.mockResolvedValue('Stay');
    expect(await closes()).toBe(false);
  });

  it('asks before a record is sent again that may have arrived, also a corrected one', async () => {
    const { enter, submit } = await open();
    common.ask.mockResolvedValue('Cancel');
    save.mockImplementation(async () => {
      // Raising the count during the call is what marks its answer as lost. The next try then has
      // to ask first, even with the name corrected from "Ali" to "Alia", and "Cancel" keeps `save`
      // at one call.
      TestBed.inject(LostAnswers).count++;
      return { tell: 'Failed' };
    });
    await enter('Contact', '1');
    for (const name of ['Ali', 'Alia']) {
      await enter('Operator Name', name);
      await submit();
    }
    expect([common.ask.mock.calls.length, save.mock.calls.length]).toEqual([1, 1]);
  });

  it('says "try again" in place of the refusal if the session had expired and was renewed', async () => {
    const { enter, submit } = await open({ name: 'Ali', telNo: '1' });
    await enter('Operator Name', 'Sara');
    save.mockImplementation(async () => {
      // The token now differs from the one noted when the call began, so `send` replaces the
      // refusal by the general message. A successful outcome would be kept.
      storageVariable.authentication = 'new';
      return { tell: 'Contact Support team' };
    });
    await submit();
    expect(common.presentToast.mock.calls).toEqual([['That did not work. Try again.']]);
  });

  it('closes the message about the last save when the next one is shown, or the form is done', async () => {
    const { enter, submit } = await open({ name: 'Ali', telNo: '1' });
    const failed = { dismiss: vi.fn() };
    const done = { dismiss: vi.fn() };
    common.presentToast.mockResolvedValueOnce(failed).mockResolvedValueOnce(done);
    await enter('Operator Name', 'Sara');
    save.mockResolvedValueOnce({ tell: 'Failed' });
    await submit();
    // The form does not wait for its toast to appear, so the test waits once more before looking
    // at it. A new toast dismisses the one before it; an outcome that is done and has no message
    // dismisses the last one without a successor.
    await settle();
    expect(failed.dismiss).not.toHaveBeenCalled();
    await submit();
    await settle();
    expect([failed.dismiss.mock.calls.length, done.dismiss.mock.calls.length]).toEqual([1, 0]);
    save.mockResolvedValueOnce({ done: true });
    await submit();
    await settle();
    expect(done.dismiss).toHaveBeenCalledOnce();
  });

  it('asks only if typed text would be lost', async () => {
    const { enter, closes } = await open({ name: 'Ali', telNo: '1' });
    expect(await closes()).toBe(true);
    expect(common.ask).not.toHaveBeenCalled();
    // `mayLeave` shares one answer among its callers until a timer clears it. Without this pause
    // the next call could get the old "true". The same sharing explains why two calls at once lead
    // to a single question.
    await settle();

    await enter('Operator Name', 'Sara');
    common.ask.mockResolvedValue('Leave');
    expect(await Promise.all([closes(), closes()])).toEqual([true, true]);
    expect(common.ask).toHaveBeenCalledOnce();
    await settle();

    // Typing the old name again leaves an entry in the edits, but its value equals the record's,
    // so nothing counts as unsaved.
    await enter('Operator Name', 'Ali');
    expect(await closes()).toBe(true);
    expect(common.ask).toHaveBeenCalledOnce();
  });

  it('closes only after a save that is still running has ended', async () => {
    const { enter, submit, closes } = await open({ name: 'Ali', telNo: '1' });
    await enter('Operator Name', 'Sara');
    let end!: (outcome: { done: boolean }) => void;
    save.mockReturnValue(new Promise(resolve => (end = resolve)));
    // Returns although the save is still open, as it waits for a timer and the page, not for the
    // answer. Closing then waits for the save, after which the changed name is part of the record
    // and needs no question.
    await submit();
    const closing = closes();
    end({ done: true });
    expect(await closing).toBe(true);
    expect(common.ask).not.toHaveBeenCalled();
  });

  it('deletes after a question', async () => {
    const { press } = await open();
    common.ask.mockResolvedValue('Cancel');
    await press('Delete');
    expect(dismiss).not.toHaveBeenCalled();
    common.ask.mockResolvedValue('Ok');
    await press('Delete');
    expect(dismiss).toHaveBeenCalledWith(true);
  });

  it('closes if a deletion got no answer, so that the list can show what happened', async () => {
    const { press } = await open();
    common.ask.mockResolvedValue('Ok');
    // A plain refusal keeps the dialog open, since the record is known to be still there. In the
    // second round the answer is lost: the dialog closes, but without the `true` that a completed
    // deletion passes on.
    const run = vi.spyOn(removal, 'run').mockResolvedValue({ tell: 'Held by a device' });
    await press('Delete');
    expect(dismiss).not.toHaveBeenCalled();
    run.mockImplementation(async () => {
      TestBed.inject(LostAnswers).count++;
      return { tell: 'Failed' };
    });
    await press('Delete');
    expect(dismiss).toHaveBeenCalledWith();
    run.mockRestore();
  });
});
