import { computed, inject, type Signal } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import type { Removal } from '../components/record-form/record-form';
import type { Outcome } from '../components/record-form/form';
import { Device } from '../services/platform/platform';
import { Session } from '../services/session';

/** A phone's list has no button for the chosen row: there a record is deleted in its form. */
export function phoneRemoval<Row>(
  row: Signal<Row | undefined>,
  header: string,
  send: (row: Row) => Observable<Outcome>,
): Signal<Removal | undefined> {
  const [{ phone }, { menu }] = [inject(Device), inject(Session)];
  return computed(() => {
    const listed = row();
    if (!listed || !phone || !menu().includes('Delete')) return undefined;
    return {
      header,
      message: 'Are you sure you want to delete?',
      run: () => firstValueFrom(send(listed)),
    };
  });
}
