/*
 * Drives the real `Composer` through its buttons and text box, with the sender, the microphone and
 * the toast replaced by mocks. `open` creates the component with a fresh draft and returns helpers
 * that act as a user would and then wait until the view is stable. The tests then look at what
 * reached `send` and at what stayed in the draft.
 */
import { TestBed } from '@angular/core/testing';
import { CommonService } from '../../services/common.service';
import { Microphone } from '../../services/platform/microphone';
import { Sight } from '../../services/testing/sight';
import { Composer } from './composer';
import { AnswerDraft } from './draft';

const SOUND = new Blob(['sound'], { type: 'audio/wav' });

describe('the place for an answer', () => {
  const send = vi.fn<(text: string, files: readonly File[]) => Promise<boolean>>();
  const record = vi.fn<Microphone['record']>();
  const presentToast = vi.fn();

  async function open() {
    // The three mocks are shared by all tests here, so calls counted in an earlier test must be
    // cleared first.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: Microphone, useValue: { record } },
        { provide: CommonService, useValue: { presentToast } },
      ],
    });
    const fixture = TestBed.createComponent(Composer);
    fixture.componentRef.setInput('draft', new AnswerDraft());
    fixture.componentRef.setInput('send', send);
    fixture.componentRef.setInput('microphoneFails', "Audio can't play");
    await fixture.whenStable();
    const host: HTMLElement = fixture.nativeElement;
    const press = async (label: string) => {
      // An icon button is found by its aria label, others by their text. A label that matches no
      // button makes the click throw and the test fail.
      [...host.querySelectorAll('button')]
        .find(button => (button.ariaLabel ?? button.textContent).includes(label))!
        .click();
      await fixture.whenStable();
    };
    const box = () => host.querySelector('textarea')!;
    const write = async (text: string) => {
      box().value = text;
      // Setting `value` from code fires no event, so the draft would not hear of the text without
      // this one.
      box().dispatchEvent(new Event('input'));
      await fixture.whenStable();
    };
    return { host, press, box, write };
  }

  it('keeps an answer that was not sent, and sends it once however often the button is pressed', async () => {
    const { host, box, write } = await open();
    // The event goes straight to the form, so a disabled button cannot hold it back and the
    // component's own guard is tested.
    const submit = () => host.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
    await write(' Where is it? ');
    send.mockResolvedValueOnce(false);
    submit();
    // The first submit has already set `sending` before it waits for the answer, so this one finds
    // the draft not ready and returns.
    submit();
    await vi.waitFor(() => expect(host.querySelector<HTMLButtonElement>('[type=submit]')!.disabled).toBe(false));
    expect(send.mock.calls).toEqual([['Where is it?', []]]);
    // Blanks at the ends are cut from what is sent, but the box keeps the text exactly as it was
    // typed.
    expect(box().value).toBe(' Where is it? ');
    send.mockResolvedValueOnce(true);
    submit();
    await vi.waitFor(() => expect(box().value).toBe(''));
  });

  it('offers a voice note again that was not sent, and leaves the text alone', async () => {
    const { host, press, box, write } = await open();
    await write('Later');
    // The recording ends when the promise `stop` settles. Pressing Stop resolves it to true, which
    // makes the composer send the note at once.
    record.mockImplementation(stop => stop.then(() => SOUND));
    send.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    await press('Record');
    await press('Stop');
    await vi.waitFor(() => expect(host.textContent).toContain('The voice note was not sent'));
    await press('Retry');
    await vi.waitFor(() => expect(host.textContent).not.toContain('not sent'));
    // The same file goes out twice with an empty text: the note stays in the draft until a sending
    // succeeds.
    expect(send.mock.calls.map(([text, [file]]) => [text, file.name])).toEqual([
      ['', 'voice-note.wav'],
      ['', 'voice-note.wav'],
    ]);
    expect(box().value).toBe('Later');
  });

  // In the first case, leaving resolves `stop` to false. In the second, the recording ends while
  // `stop` is still open, so the race in the composer yields its fallback false. Either way the
  // note is stored but not sent.
  it.each([
    ['somebody who leaves while recording', (stop: Promise<unknown>) => stop.then(() => SOUND)],
    ['somebody who has forgotten it, so that it has become too long', async () => SOUND],
  ])('keeps the voice note of %s, and sends it only when asked to', async (_, recorded) => {
    const { host, press } = await open();
    record.mockImplementation(recorded);
    await press('Record');
    Sight.change(host, false);
    await vi.waitFor(() => expect(host.textContent).toContain('The voice note was not sent'));
    expect(send).not.toHaveBeenCalled();
    send.mockResolvedValueOnce(true);
    await press('Retry');
    expect(send).toHaveBeenCalledOnce();
  });

  it('says where there is no microphone', async () => {
    const { press } = await open();
    // The composer catches the rejection and turns it into a missing clip, so no note is stored
    // and nothing can be sent.
    record.mockRejectedValue(new DOMException('', 'NotAllowedError'));
    // The composer logs the caught error, which would otherwise clutter the test output.
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    await press('Record');
    await vi.waitFor(() => expect(presentToast).toHaveBeenCalledWith("Audio can't play"));
    expect(send).not.toHaveBeenCalled();
  });
});
