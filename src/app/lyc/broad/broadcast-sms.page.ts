/*
 * Lists the messages sent so far, with buttons to write another one and to refresh. schoolList
 * builds the list from the reading function and the columns, and the page then wraps the value of
 * each column before the template gets it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { BroadcastSmsRow } from '../../interfaces/school';
import { CommonService } from '../../services/common.service';
import { SchoolForms } from '../forms';
import { schoolList, SchoolList } from '../school-list';
import { BroadcastApi } from './broadcast-api';

/** The messages that the school has sent to parents, with a form for new ones. */
@Component({
  selector: 'app-broadcast-sms',
  imports: [SchoolList],
  template: `<app-school-list heading="Broadcast sms" [of]="messages" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class BroadcastSmsPage {
  private readonly common = inject(CommonService);

  /**
   * Has to come before messages, which copies it: fields are set up in the order in which they
   * stand.
   */
  private readonly list = schoolList<BroadcastSmsRow>({
    title: 'Broadcast Sms Report',
    printTitle: 'Broad cast sms report',
    read: inject(BroadcastApi).log,
    id: () => undefined,
    columns: [
      ['Category', 'category'],
      ['From Mobile', 'fromMobile'],
      ['To Mobile', 'toMobile'],
      ['Message', 'msg'],
      ['Event Time', 'eventTimeStamp'],
      ['Server Time', 'serverTimeStamp'],
    ],
    cards: ['toMobile', 'category', 'msg', 'eventTimeStamp', 'serverTimeStamp', 'fromMobile'],
    actions: [
      { label: 'Broadcast', icon: 'envelope-simple', main: true, run: inject(SchoolForms).broadcast },
      {
        label: 'Refresh',
        icon: 'arrow-clockwise',
        afterwards: 'keep choice',
        // With void, the action ends without waiting for the toast.
        run: async () => void this.common.presentToast('Data refreshed successfully.'),
      },
    ],
    say: { blank: '---' },
  });
  /** The list of messages. The server sends a single comma for an empty value. */
  protected readonly messages = {
    ...this.list,
    columns: this.list.columns.map(column => ({
      ...column,
      // Only a cell that is nothing but a comma is emptied: "," becomes "", while "Tomorrow, no
      // bus" stays. The type cast is not checked at run time, so each column's field has to be a
      // key of the row.
      value: (row: BroadcastSmsRow) => {
        const cell = row[column.field as keyof BroadcastSmsRow];
        return cell === ',' ? '' : cell;
      },
    })),
  };
}
