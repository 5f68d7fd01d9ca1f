import { ChangeDetectionStrategy, Component } from '@angular/core';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { UserRegisterRow } from '../../interfaces/users';
import UsersComponent from './users.component';

/**
 * The users as an older call lists them. Here they can only be added and changed.
 * Not in use yet: part of the agreed interface.
 */
@Component({
  selector: 'app-user-card',
  imports: [RegisterView],
  template: `<app-register [of]="cards" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserCardComponent extends UsersComponent {
  protected readonly cards: Register<UserRegisterRow> = {
    ...this.users,
    read: () => this.api.usersForCards(),
    button: undefined,
    remove: undefined,
  };
}
