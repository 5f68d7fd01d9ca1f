import { ChangeDetectionStrategy, Component } from '@angular/core';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { OperatorInfoRow } from '../../interfaces/drivers';
import OperatorComponent from './operator.component';

/**
 * The drivers as an older call lists them. Here they can only be added and changed.
 * Not in use yet: part of the agreed interface.
 */
@Component({
  selector: 'app-operator-card',
  imports: [RegisterView],
  template: `<app-register [of]="cards" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OperatorCardComponent extends OperatorComponent {
  protected readonly cards: Register<OperatorInfoRow> = {
    ...this.drivers,
    read: () => this.api.driversForCards(),
    remove: undefined,
    exports: undefined,
  };
}
