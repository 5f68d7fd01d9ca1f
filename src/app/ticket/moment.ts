import { inject, Pipe, type PipeTransform } from '@angular/core';
import { localStamp, readTime } from '../domain/time';
import { Texts } from '../services/texts';

/** The help desk's times are in UTC. This shows them in the user's time zone. */
@Pipe({ name: 'moment', pure: false })
export class MomentPipe implements PipeTransform {
  private readonly texts = inject(Texts);

  transform(utc: string | null | undefined) {
    const time = readTime(utc);
    return time ? this.texts.n(localStamp(time)) : '--';
  }
}
