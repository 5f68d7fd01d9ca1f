import { inject, Injectable } from '@angular/core';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class GroupListApi {
  private readonly ajax = inject(AjaxService);

  /** The company's vehicles, for everybody who reads them from `storageVariable`. */
  loadGroups = () => this.ajax.groupService();
}
