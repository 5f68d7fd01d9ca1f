/*
 * Lists the users of the company and ties the list to what can be done with them. `users`
 * describes it all for `RegisterView`: where the rows come from, which columns they have, and what
 * opening, granting and deleting do. Requests go through `UsersApi`, while forms open as sheets
 * with the chosen row as their `value`.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { app } from '../../../environments/environment';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { isWorkforce } from '../../domain/product-mode';
import type { UserRegisterRow } from '../../interfaces/users';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { keptUser } from './user-record';
import { UsersApi } from './users-api';

/** The users who can sign in for the company, and what each of them may see. */
@Component({
  selector: 'app-users',
  imports: [RegisterView],
  template: `<app-register [of]="users" />`,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UsersComponent {
  /**
   * Open to subclasses, as `UserCardComponent` reads its own list through it.
   */
  protected readonly api = inject(UsersApi);
  private readonly dialogs = inject(Dialogs);
  private readonly session = inject(Session);
  private readonly people = isWorkforce(app.entryPoint);

  /**
   * Must stay below the fields above: `people` and the menu are read right here, while the
   * component is being built. A menu that changes later doesn't add or take away the deletion.
   */
  protected readonly users: Register<UserRegisterRow> = {
    title: 'Users',
    read: () => this.api.users(),
    // The login name tells the rows apart, so it has to be unique in the list.
    id: ({ email }) => email,
    columns: [
      { head: this.people ? 'Supervisor Name' : 'User Name', field: 'email' },
      { head: 'Role', field: 'roleName', word: true },
      { head: 'Full Name', field: 'userName' },
      { head: 'Address Line 1', field: 'addressLine1' },
      { head: 'Email Address', field: 'fax' },
      { head: this.people ? 'Supervisor City' : 'User City', field: 'addressCity' },
      { head: 'Country', field: 'countryName', word: true },
      { head: 'Contact Number', field: 'contact', code: true },
    ],
    cards: ['email', 'roleName', 'userName', 'fax', 'addressCity', 'contact'],
    // The form's code is loaded when it is first opened, not along with the list.
    form: user => this.dialogs.open(() => import('./userform.component'), { value: user }, 'sheet'),
    button: {
      label: 'Feature',
      run: user => this.dialogs.open(() => import('./add-feature.component'), { value: user }, 'sheet'),
    },
    remove: this.session.menu().includes('Delete')
      ? {
          // Looks only at the first of the rows it is given, and so does `send`.
          refuse: ([user]) => keptUser(user, this.session.user()),
          send: ([user]) => this.api.delete(user),
        }
      : undefined,
    say: {
      blank: '----',
      pickToDelete: 'Please select a row to delete',
      sure: 'Delete',
      lost: 'Are you sure you want to delete?',
    },
  };
}
