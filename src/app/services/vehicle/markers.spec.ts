/*
 * Decodes the marker picture and compares the texts drawn in it for two languages and two product
 * modes.
 */
import { TestBed } from '@angular/core/testing';
import { app, languageInitializer } from '../../../environments/environment';
import type { ProductMode } from '../../interfaces/login';
import { Markers } from './markers';

const bus = { status: 'Running', icon: 'BUS', plateNo: 'KHB 1207@,@ك هـ ب 1207' };

// Language and mode live in objects that outlast a test, so they are put back each time.
afterEach(() => {
  Object.assign(languageInitializer, { selectedLang: 'en', directory: 'ltr' });
  app.entryPoint = 'RIR';
});

test.each<[string, ProductMode, string]>([
  ['en', 'RIR', 'KHB 1207'],
  ['ar', 'RIR', 'ك هـ ب ١٢٠٧'],
  ['ar', 'VAV', 'KHB 1207|ك هـ ب 1207'],
])('a marker in %s and mode %s reads %s', (language, mode, label) => {
  Object.assign(languageInitializer, { selectedLang: language, directory: language === 'ar' ? 'rtl' : 'ltr' });
  app.entryPoint = mode;
  const svg = decodeURIComponent(TestBed.inject(Markers).plate(bus));
  // Two names are two text elements, which the join separates by a bar.
  expect([...svg.matchAll(/<text[^>]*>([^<]*)/g)].map(([, text]) => text).join('|')).toBe(label);
});
