import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';

@Component({
  selector: 'app-entry',
  imports: [PageFrame],
  template: `<app-frame title="entry" back="/" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EntryPage {}
