import { Injectable } from '@angular/core';
import { stored } from '../stored';

/** Records that this device keeps for the vehicle table, newest first. Not in use yet: part of the agreed interface. */
@Injectable({ providedIn: 'root' })
export class UserDetailService {
  private readonly users = stored('gridDataa');

  addUser(user: unknown) {
    this.users.update(users => [user, ...(Array.isArray(users) ? users : [])]);
  }
}
