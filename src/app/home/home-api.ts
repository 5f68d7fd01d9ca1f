import { inject, Injectable } from '@angular/core';
import { AjaxService } from '../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class HomeApi {
  private readonly ajax = inject(AjaxService);

  /** Tells how far it is, and at last the file. */
  download = (url: string) => this.ajax.ajaxGetFile(url);
}
