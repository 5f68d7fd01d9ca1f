import { inject, Pipe, type PipeTransform } from '@angular/core';
import { localStamp, readTime } from '../domain/time';
import { Texts } from '../services/texts';

/** A moment of the help desk, which writes it in UTC, on the reader's own clock. */
@Pipe({ name: 'moment', pure: false })
export class MomentPipe implements PipeTransform {
  private readonly texts = inject(Texts);

  transform(utc: string | null | undefined) {
    const time = readTime(utc);
    return time ? this.texts.n(localStamp(time)) : '--';
  }
}
