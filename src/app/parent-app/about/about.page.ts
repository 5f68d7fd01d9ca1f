/*
 * Loads the school's record and shows it as one card, where the telephone number and the mail
 * address become tel: and mailto: links only if the record has them. While `data` has no value,
 * the blank stands in the card's place: it gets the whole answer, and its `again` event repeats
 * the request. The same component serves two routes, one among the tabs of a child and one outside
 * them.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { ParentApi } from '../parent-api';
import { ParentPage } from '../parent-page/parent-page';

/** The school's address and telephone numbers. */
@Component({
  selector: 'app-about',
  imports: [Blank, ParentPage, TextPipe],
  template: `
    <app-parent-page heading="School">
      @if (data().value; as school) {
        <section class="card">
          <h2>{{ school.schoolName }}</h2>
          <p>
            <bdi>{{ school.describe }}</bdi>
          </p>
          <dl class="facts facts--lines">
            <div>
              <dt>{{ 'Contact No' | t }}</dt>
              <dd>
                @if (school.contactNo) {
                  <a class="link" [href]="'tel:' + school.contactNo"
                    ><bdi class="num">{{ school.contactNo }}</bdi></a
                  >
                }
              </dd>
            </div>
            <div>
              <dt>{{ 'Email Address' | t }}</dt>
              <dd>
                @if (school.mailId) {
                  <a class="link" [href]="'mailto:' + school.mailId">{{ school.mailId }}</a>
                }
              </dd>
            </div>
            <div>
              <dt>{{ 'Address' | t }}</dt>
              <dd>{{ school.address }}</dd>
            </div>
          </dl>
        </section>
      } @else {
        <app-blank form="rows" [answer]="data()" (again)="data.again()" />
      }
    </app-parent-page>
  `,
  styles: `
    section {
      padding: 14px 16px;
    }
    p {
      margin-block: 4px 12px;
      color: var(--text-2);
    }
    dl > div {
      min-block-size: 44px;
    }
    a {
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AboutPage {
  private readonly api = inject(ParentApi);
  /**
   * ParentApi.school() turns a reply that holds no record into {}, which the template counts as a
   * value: the card then appears with empty fields, not the blank.
   */
  protected readonly data = load(inject(Session).user, () => this.api.school());
}
