/*
 * Lets the office write one text message and send it to the parents along a chosen route or to all
 * of them. The segment sets the entry "to", and the fields are built from it: the route choice
 * exists only while it is "Route". The choices of routes and trip types come from the server. On
 * saving, the entries go to BroadcastApi without "to", and its yes or no decides which text the
 * user is told.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom, map } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { FieldTable } from '../../components/record-form/field-table';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { Segment } from '../../components/segment/segment';
import { load } from '../../services/load';
import { AS_WRITTEN } from '../as-written';
import { type Broadcast, BroadcastApi } from './broadcast-api';

interface Entries extends Broadcast {
  to: 'Route' | 'All';
}
const WHERE = ['Route', 'All'] as const;
/** Used if the server has no list of its own. */
const TRIP_TYPES = ['Pickup Trip', 'Drop Trip', 'Both'];

const ROUTE: FieldOf<Entries> = { key: 'routeName', label: 'Route Name', kind: 'choice', required: 'Choose a route.' };
const FIELDS: readonly FieldOf<Entries>[] = [
  { key: 'tripType', label: 'Trip Type', kind: 'choice' },
  { key: 'message', label: 'Message', required: 'Enter a message.' },
];

/** Writes a text message to all parents, or to those along one route. */
@Component({
  selector: 'app-broadcast-additional',
  imports: [Field, FieldTable, RecordForm, Segment],
  template: `
    <app-record-form heading="Broadcast sms" action="Send" [form]="form">
      <div class="parts">
        <app-segment [choices]="where" [chosen]="form.entered().to" (chosenChange)="form.at('to').set($event)" />
        <app-field-table [form]="form" [only]="['routeName', 'tripType']" />
        @let message = form.at('message');
        <app-field [at]="message">
          <textarea #text class="in" rows="6" dir="auto" [value]="message.value()" (input)="message.set(text.value)">
          </textarea>
        </app-field>
      </div>
    </app-record-form>
  `,
  styles: `
    .parts {
      display: grid;
      gap: 12px;
    }
    app-segment {
      justify-self: start;
    }
  `,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class BroadcastAdditionalComponent {
  private readonly api = inject(BroadcastApi);
  readonly value = input<{ routename: string; triptype: string; message: string }>();

  protected readonly where = WHERE;
  private readonly routes = load(this.api.routes);
  /**
   * An empty list or null becomes TRIP_TYPES, so the user can still choose among three entries. A
   * failed request is not replaced here, as map sees only values that arrive.
   */
  private readonly types = load(() => this.api.tripTypes().pipe(map(types => (types?.length ? types : TRIP_TYPES))));

  protected readonly form = recordForm<Entries>({
    record: () => {
      const { routename = '', triptype = '', message = '' } = this.value() ?? {};
      return { to: 'Route', routeName: routename, tripType: triptype, message };
    },
    fields: ({ to }) => {
      // Taken by position: the trip type has to stay first in FIELDS and the message second.
      const [type, message] = FIELDS;
      return [
        ...(to === 'Route' ? [{ ...ROUTE, choices: this.routes }] : []),
        { ...type, choices: this.types },
        message,
      ];
    },
    adds: () => true,
    save: async ({ to, ...broadcast }) => {
      // For "All", the word replaces a route chosen earlier: with "to" as "All" and routeName as
      // "North", the server gets routeName "All". For "Route", the entries go out as they are.
      const sent = await firstValueFrom(this.api.send(to === 'All' ? { ...broadcast, routeName: 'All' } : broadcast));
      return { done: sent, tell: sent ? 'Data added succesfully' : 'Contact support team.' };
    },
  });
}
