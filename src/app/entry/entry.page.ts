/*
 * Shows just the shared page frame, with "entry" as its heading and "/" for `back`.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';

@Component({
  selector: 'app-entry',
  imports: [PageFrame],
  template: `<app-frame heading="entry" back="/" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EntryPage {}
