import { inject, Injectable } from '@angular/core';
import { AjaxService } from '../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class HomeApi {
  private readonly ajax = inject(AjaxService);

  /** Emits the progress of the download, and at the end the file. */
  download = (url: string) => this.ajax.ajaxGetFile(url);
}
