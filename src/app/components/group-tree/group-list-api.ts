import { inject, Injectable } from '@angular/core';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class GroupListApi {
  private readonly ajax = inject(AjaxService);

  /** Loads the company's vehicles into `storageVariable`, where many screens read them. */
  loadGroups = () => this.ajax.groupService();
}
