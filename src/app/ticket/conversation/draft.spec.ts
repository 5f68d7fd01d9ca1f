/*
 * Checks that AnswerDrafts reports begun answers to Unsaved for all tickets it holds, and that a
 * text of spaces alone doesn't count.
 */
import { TestBed } from '@angular/core/testing';
import { Unsaved } from '../../services/unsaved';
import { AnswerDrafts } from './draft';

test('an unsent answer counts as unsaved, also while another ticket is open', () => {
  const drafts = TestBed.inject(AnswerDrafts);
  const unsaved = TestBed.inject(Unsaved);
  drafts.of('1').text.set('My truck');
  drafts.of('2');
  expect(unsaved.isThere()).toBe(true);
  drafts.of('1').text.set(' ');
  expect(unsaved.isThere()).toBe(false);
});
