/*
 * Describes the list of tags for the shared list view: what to read, which columns to show, which
 * form to open and how to delete. Reading and deleting go through RecordsApi, while the extra
 * button "Refresh" goes through CommonService.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { TagListRow } from '../../interfaces/school';
import { CommonService } from '../../services/common.service';
import { SchoolForms } from '../forms';
import { RecordsApi } from '../records-api';
import { schoolList, SchoolList } from '../school-list';

/** The ID tags that students wear. */
@Component({
  selector: 'app-tag-table',
  imports: [SchoolList],
  template: `<app-school-list heading="Tag details" [of]="tags" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TagTablePage {
  private readonly api = inject(RecordsApi);
  private readonly common = inject(CommonService);

  protected readonly tags = schoolList<TagListRow>({
    title: 'Tag-details report',
    read: this.api.tags,
    // The visible tag id is also the row's key, and the form for a tag looks up its stored row by
    // the same field.
    id: tag => tag.tagId,
    columns: [
      ['Tag Id', 'tagId'],
      ['Tag Type', 'tagType', 'tagType'],
      ['Class', 'classId'],
      ['Section', 'sectionId', 'section'],
    ],
    form: inject(SchoolForms).tag,
    remove: { send: ([row]) => this.api.deleteTag(row) },
    actions: [
      {
        label: 'Refresh',
        icon: 'arrow-clockwise',
        afterwards: 'keep choice',
        // `void` discards what askToWait returns, so the action is finished without waiting for
        // its result.
        run: async () => void this.common.askToWait('please wait'),
      },
    ],
  });
}
