/*
 * Renders `Blank` and `Late` with hand-made answers and compares the words that a user would see.
 * Together the cases fix which of the two speaks in which state of a load.
 */
import { TestBed } from '@angular/core/testing';
import type { Load } from '../../services/load';
import { Blank } from './blank';
import { Late } from './late';

describe('an answer', () => {
  // Runs of white space become one space, but adjacent elements are joined without any, hence
  // "loadRetry" in the expected texts.
  const text = async (component: typeof Blank | typeof Late, answer: Load<unknown>) => {
    const fixture = TestBed.createComponent<Blank | Late>(component);
    fixture.componentRef.setInput('answer', answer);
    await fixture.whenStable();
    return fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim();
  };
  // Months count from 0, so 9 is October. The time is local, and its single digits show that
  // "09:05" is padded.
  const at = new Date(2026, 9, 20, 9, 5);

  it.each<[string, Load<unknown>, string]>([
    ['is awaited without words', { state: 'loading' }, ''],
    ['can be empty', { state: 'ready', value: [] }, 'No data available'],
    ['stays empty while a newer one is awaited', { state: 'loading', value: [] }, 'No data available'],
    ['that failed is never called empty', { state: 'failed', value: [] }, 'The data did not loadRetry'],
  ])('%s', async (_, answer, words) => expect(await text(Blank, answer)).toBe(words));

  it('stays with its age if loading a newer one has failed', async () => {
    expect(await text(Late, { state: 'failed', value: [1], at })).toBe('As of 09:05Retry');
    expect(await text(Late, { state: 'loading', value: [1], at })).toBe('');
  });
});
