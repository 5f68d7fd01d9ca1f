/*
 * Sends the PUT request that restarts a vehicle's maintenance count, and reduces the server's
 * reply to true or false.
 */
import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { parsed } from '../../domain/reply';
import type { PreventiveResetRequest } from '../../interfaces/commands';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';

@Injectable({ providedIn: 'root' })
export class PreventiveApi {
  private readonly ajax = inject(AjaxService);

  /** Resolves to whether the server has started the count again. */
  async reset(request: PreventiveResetRequest): Promise<boolean> {
    const url = serverUrl.web + '/device/resetpreventiveMaintenance';
    const reply = await answerOf(this.ajax.ajaxPutMethod(url, request));
    // Only the exact word 'persisted' counts as success. With the fallback {} the field is
    // undefined, so the result is false.
    return parsed<Record<string, unknown>>(reply, {})['devicestatus'] === 'persisted';
  }
}
