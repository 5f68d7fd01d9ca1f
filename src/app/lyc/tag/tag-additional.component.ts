/*
 * Shows a form with a tag's id and type, either blank or filled from the row given as value. That
 * row is looked up by its tagId among the tags of the API, and saving sends the entries back
 * through the same API.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { TagListRow } from '../../interfaces/school';
import { load } from '../../services/load';
import { AS_WRITTEN } from '../as-written';
import { RecordsApi } from '../records-api';

type Tag = Pick<TagListRow, 'tagId' | 'tagType'>;

const FIELDS: readonly FieldOf<Tag>[] = [
  { key: 'tagId', label: 'Tag Id', required: 'Choose a tag.', hint: 'select tagId' },
  { key: 'tagType', label: 'Tag Type', required: 'Enter a type.' },
];

/** Registers an ID tag, or changes the type of the given one. */
@Component({
  selector: 'app-tag-additional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="value() ? 'Edit tag' : 'Add tag'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TagAdditionalComponent {
  private readonly api = inject(RecordsApi);
  readonly value = input<TagListRow>();

  private readonly ids = load(this.api.tagIds);
  private readonly stored = storedRow(this.value, this.api.tags, 'tagId');
  protected readonly form = recordForm<Tag>({
    stored: this.stored,
    record: () => this.stored() ?? { tagId: '', tagType: '' },
    fields: () => {
      const [id, type] = FIELDS;
      // The id is the key by which the stored row is found, so it is locked for an existing tag. A
      // new tag takes its id from the loaded list.
      return [this.value() ? { ...id, locked: true } : { ...id, kind: 'choice', choices: this.ids }, type];
    },
    // The second argument is true for a new tag. It depends on how the form was opened, not on
    // whether a stored row was found.
    save: tag => firstValueFrom(this.api.saveTag(tag, !this.value())),
  });
}
