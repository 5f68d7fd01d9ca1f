/*
 * Renders a list whose titles, notes and icons are worked out once, when the page instance is
 * created; the template only reads them.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Icon } from '../components/icon/icon';
import { PageFrame } from '../components/page-frame/page-frame';

const ICONS = [
  'flask',
  'wifi-high',
  'beer-stein',
  'soccer-ball',
  'basketball',
  'paper-plane',
  'football',
  'boat',
  'bluetooth',
  'hammer',
];

/** An example page: ten entries, each with a random icon. */
@Component({
  selector: 'app-list',
  imports: [Icon, PageFrame],
  template: `
    <app-frame heading="List" back="/">
      <ul>
        @for (item of items; track item.title) {
          <li class="card">
            <app-icon [name]="item.icon" />{{ item.title }}<span>{{ item.note }}</span>
          </li>
        }
      </ul>
    </app-frame>
  `,
  styles: `
    ul {
      display: grid;
      gap: 12px;
      padding: var(--edge);
    }
    li {
      display: flex;
      align-items: center;
      gap: 12px;
      padding: 12px 16px;
    }
    app-icon {
      font-size: 20px;
    }
    span {
      margin-inline-start: auto;
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ListPage {
  /**
   * The mapped name is ignored: the array gives only the count and the index, and a separate draw
   * picks the icon, so one icon can appear twice and another not at all. A draw of 0.37 among ten
   * names gives index 3; a draw stays below 1, so the index ends at 9.
   */
  protected readonly items = ICONS.map((_, i) => ({
    title: `Item ${i + 1}`,
    note: `This is item #${i + 1}`,
    icon: ICONS[Math.floor(Math.random() * ICONS.length)],
  }));
}
