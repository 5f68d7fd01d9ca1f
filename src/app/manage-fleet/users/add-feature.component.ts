/*
 * Lets somebody tick the menu rights of a user in a tree and saves them. `catalogue` loads what
 * can be ticked, and `stored` supplies the user's present rights. The ticks live in the form's
 * entry `ticked`, which the tree shows and `turn` replaces. A save sends the complete new menu
 * together with the keys that were touched, which `turn` has collected in `log`. As long as the
 * catalogue is absent, the form is disabled.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { UserRegisterRow } from '../../interfaces/users';
import { load } from '../../services/load';
import { TextPipe, Texts } from '../../services/texts';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import { menuList, rightsTree, tickedOf, turnedRights } from './rights';
import { UsersApi } from './users-api';

/** Sets what a user may see and do. */
@Component({
  selector: 'app-add-feature',
  imports: [Blank, CheckTree, RecordForm, TextPipe],
  template: `
    <app-record-form heading="Menu rights" [form]="form" [disabled]="!catalogue().value">
      <div class="tall">
        @if (catalogue().value) {
          <p>
            {{ 'Bold entries stay in the menu, whatever is ticked below them.' | t }}
            @if (value().roleName !== 'CompanyAdmin') {
              {{ 'Only administrators have "Manage".' | t }}
            }
            {{ 'Changes apply from the next sign-in.' | t }}
          </p>
          <app-check-tree
            [nodes]="nodes()"
            [ticked]="ticked()"
            (tickedChange)="turn($event)"
            [label]="'Menu rights' | t"
          />
        } @else {
          <app-blank [answer]="catalogue()" failed="The rights did not load" (again)="catalogue.again()" />
        }
      </div>
    </app-record-form>
  `,
  styles: `
    p {
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddFeatureComponent {
  private readonly api = inject(UsersApi);
  private readonly texts = inject(Texts);

  readonly value = input.required<UserRegisterRow>();

  /**
   * Depends on `value`, because the catalogue is asked for with the user.
   */
  protected readonly catalogue = load(this.value, user => this.api.catalogue(user));
  /**
   * Looks the user up by `email` in the list of users, so the rights don't rest on the passed row
   * alone.
   */
  private readonly stored = storedRow(this.value, this.api.users, 'email');
  private readonly user = computed(() => this.stored()!);
  /**
   * Needs the catalogue. A computed signal runs only when it is read, and the template reads this
   * one only after the catalogue has loaded.
   */
  protected readonly nodes = computed(() => rightsTree(this.catalogue().value!, this.user(), this.texts.t));

  protected readonly form = recordForm<{ ticked: readonly string[] }>({
    stored: this.stored,
    // Without a catalogue nothing can be matched, so no right is ticked. Once it arrives, the
    // record is worked out again.
    record: () => {
      const catalogue = this.catalogue().value;
      return { ticked: catalogue ? tickedOf(catalogue, this.user()) : [] };
    },
    fields: () => [{ key: 'ticked', label: 'Menu rights', kind: 'choices' }],
    save: async ({ ticked }) => {
      const user = this.user();
      // The ticks alone are not the menu: `menuList` adds the entries that a user has in any case.
      // The catalogue is present here, since the form is disabled without it.
      const menu = menuList(this.catalogue().value!, user, ticked);
      const saved = await firstValueFrom(this.api.saveRights(user, menu, [...this.log]));
      return { done: saved, tell: saved ? 'Updated successfully' : 'That did not work. Try again.' };
    },
  });
  /**
   * The form keeps an array and the tree wants a set, so this converts on the way out, and `turn`
   * on the way back.
   */
  protected readonly ticked = computed(() => new Set(this.form.at('ticked').value()));
  /** The keys that were changed, even if they were changed back afterwards. */
  private readonly log = new Set<string>();

  protected turn(next: ReadonlySet<string>) {
    const entry = this.form.at('ticked');
    // Sorted, so that the same ticks give the same list, whatever the order of the clicks.
    const ticked = [...next].sort();
    // Has to run before the entry is set, since it compares the old ticks with the new ones. If
    // "Delete" is ticked and then unticked, both turns report it, and the set holds it once.
    for (const key of turnedRights(this.catalogue().value!, entry.value(), ticked)) this.log.add(key);
    entry.set(ticked);
  }
}
