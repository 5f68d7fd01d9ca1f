/*
 * Shows the children from ChosenChild and opens the pages of the one that is tapped. The list
 * belongs to that shared service, so a reload here also renews the card that the child's pages
 * read.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import type { StudentCardRecord } from '../../interfaces/parent';
import { TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { ChosenChild } from '../chosen-child';
import { AsOf } from '../parent-page/as-of';

/** The parents' start page, with a card for each child. */
@Component({
  selector: 'app-student-dashboard',
  imports: [AsOf, Blank, Icon, Late, PageFrame, TextPipe],
  templateUrl: './student-dashboard.page.html',
  styleUrls: ['../column.scss', './student-dashboard.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentDashboardPage {
  private readonly child = inject(ChosenChild);
  private readonly router = inject(Router);

  protected readonly studentsData = this.child.children;

  constructor() {
    // the child may have left the bus meanwhile, or taken another one
    whenShownAgain(this.studentsData.again);
  }

  /**
   * The choice comes before the navigation: withChild looks for a chosen card and would otherwise
   * send the parent back to this page. The promise is not awaited, as nothing here depends on its
   * result.
   */
  protected studentDetail(card: StudentCardRecord) {
    this.child.choose(card);
    void this.router.navigateByUrl('/parent-tab/routmap');
  }
}
