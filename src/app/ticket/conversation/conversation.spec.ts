/*
 * Checks when Conversation's send asks the user before it sends. A fake help desk answers by the
 * text it gets, and the template is emptied, so only the class runs.
 */
import { TestBed } from '@angular/core/testing';
import { defer, of } from 'rxjs';
import { LostAnswers } from '../../services/server/lost-answers';
import { FakeCommon } from '../../services/testing/fake-common';
import { HelpDesk } from '../help-desk';
import { Conversation } from './conversation';

it('asks before an answer is sent again that may have arrived', async () => {
  const common = new FakeCommon();
  const reply = vi.fn((_ticket: string, text: string) =>
    defer(() => {
      // Conversation notes this count before it calls reply and compares it afterwards. Both texts
      // give "away", so only the rise marks "Lost" as possibly delivered.
      if (text === 'Lost') TestBed.inject(LostAnswers).count++;
      return of(['Lost', 'Failed'].includes(text) ? 'away' : 'done');
    }),
  );
  const desk = { reply, conversation: vi.fn(() => of([])) };
  TestBed.configureTestingModule({ providers: [common.provider, { provide: HelpDesk, useValue: desk }] });
  TestBed.overrideComponent(Conversation, { set: { template: '', imports: [] } });
  const fixture = TestBed.createComponent(Conversation);
  fixture.componentRef.setInput('ticket', '7');
  await fixture.whenStable();
  const send = (text: string) => fixture.componentInstance['send'](text, []);

  // The order matters: after "Lost", the next send would ask first.
  expect([await send('Failed'), await send('Lost')]).toEqual([false, false]);
  expect(common.ask).not.toHaveBeenCalled();
  await fixture.whenStable();
  expect(desk.conversation).toHaveBeenCalledTimes(2); // loads the conversation again: the answer may have arrived

  expect(await send('Where is it?')).toBe(false);
  // Still two: without consent, send returns before it calls reply.
  expect(reply).toHaveBeenCalledTimes(2);
  common.ask.mockResolvedValue('Send again');
  expect([await send('Where is it?'), await send('Thanks')]).toEqual([true, true]);
  // One question was refused and one agreed to. The "done" then cleared the mark, so "Thanks" went
  // out unasked.
  expect(common.ask).toHaveBeenCalledTimes(2);
});
