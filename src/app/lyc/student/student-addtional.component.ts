import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Choices, FieldOf } from '../../components/field/entry';
import { Icon } from '../../components/icon/icon';
import { MapView } from '../../components/map/map-view';
import { FieldTable } from '../../components/record-form/field-table';
import { CHANGED, recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { StudentRecord } from '../../interfaces/school';
import { readingOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { AS_WRITTEN } from '../as-written';
import { SchoolForms } from '../forms';
import { SMS_TEXTS } from './sms-texts';
import { type StudentEntries, StudentsApi } from './students-api';

const GENDERS = ['Male', 'Female'];
/** The form's fields. `list` is the name of the list to choose from: pick-up and drop share their lists. */
const FIELDS: readonly (FieldOf<StudentEntries> & { list?: keyof StudentsApi['choices'] })[] = [
  { key: 'rollNo', label: 'Roll No', kind: 'phone', half: true, title: 'Student' },
  { key: 'studentName', label: 'Student Name', half: true },
  { key: 'sex', label: 'Gender', kind: 'choice', choices: () => GENDERS, half: true },
  { key: 'contactNo', label: 'Contact No', kind: 'phone', half: true },
  { key: 'parentName', label: 'Parent Name', kind: 'choice', list: 'parents' },
  {
    key: 'classId',
    label: 'Class',
    kind: 'choice',
    list: 'classes',
    required: 'Choose a class.',
    leads: true,
    half: true,
    title: 'Class and tag',
  },
  {
    key: 'sectionId',
    label: 'Section',
    kind: 'choice',
    list: 'sections',
    required: 'Choose a section.',
    leads: true,
    half: true,
  },
  { key: 'tagId', label: 'Tag Id', kind: 'choice', list: 'tags', required: 'Choose a tag.' },
  { key: 'pickupRoute', label: 'Pickup Route', kind: 'choice', list: 'routes', title: 'Bus' },
  { key: 'pickupTrip', label: 'Pickup Trip', kind: 'choice', list: 'trips', follows: 'pickupRoute' },
  { key: 'pickupStop', label: 'Pickup Stop', kind: 'choice', list: 'stops', follows: 'pickupRoute' },
  { key: 'dropRoute', label: 'Drop Route', kind: 'choice', list: 'routes' },
  { key: 'dropTrip', label: 'Drop Trip', kind: 'choice', list: 'trips', follows: 'dropRoute' },
  { key: 'dropStop', label: 'Drop Stop', kind: 'choice', list: 'stops', follows: 'dropRoute' },
  { key: 'messageAlert', label: 'SMS Alert Option', kind: 'choice', list: 'alerts', title: 'Messages to the parent' },
];
const keysOf = (from: keyof StudentEntries, to: keyof StudentEntries) => {
  const keys = FIELDS.map(({ key }) => key);
  return keys.slice(keys.indexOf(from), keys.indexOf(to) + 1);
};

const EMPTY: StudentEntries = {
  rollNo: '',
  studentName: '',
  sex: '',
  contactNo: '',
  parentName: '',
  classId: '',
  sectionId: '',
  tagId: '',
  pickupRoute: '',
  pickupTrip: '',
  pickupStop: '',
  dropRoute: '',
  dropTrip: '',
  dropStop: '',
  messageAlert: null,
};

/** Adds a student, or changes the given one. Buttons open further forms, for example to add a missing class. */
@Component({
  selector: 'app-student-addtional',
  imports: [FieldTable, Icon, MapView, RecordForm],
  templateUrl: './student-addtional.component.html',
  styleUrl: './student-addtional.component.scss',
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentAddtionalComponent {
  private readonly api = inject(StudentsApi);
  private readonly common = inject(CommonService);
  protected readonly forms = inject(SchoolForms);
  readonly value = input<StudentRecord>();

  private readonly lists = new Map(
    Object.entries(this.api.choices).map(([name, ask]) => [name, load<string, Choices>(() => name, ask)] as const),
  );
  private readonly fields = FIELDS.map(({ list, ...field }) =>
    list ? { ...field, choices: this.lists.get(list) } : field,
  );
  protected readonly parts = {
    student: keysOf('rollNo', 'parentName'),
    class: keysOf('classId', 'tagId'),
    bus: keysOf('pickupRoute', 'dropStop'),
    alert: keysOf('messageAlert', 'messageAlert'),
  };

  private readonly stored = storedRow(this.value, this.api.list, 'stin');
  protected readonly form = recordForm<StudentEntries>({
    stored: this.stored,
    record: () => (this.stored() ? { ...EMPTY, ...this.stored() } : { ...EMPTY, sex: 'Male' }),
    fields: () => this.fields,
    save: async (student, changed) => {
      const at = await this.gone(student, changed);
      return at ? { at, tell: CHANGED } : firstValueFrom(this.api.save(student, this.stored()?.stin));
    },
  });

  /**
   * A field with a choice that somebody has renamed or deleted since the user made it. The server would store it all the
   * same: a child with the old name of a trip has no bus.
   */
  private async gone(student: StudentEntries, changed: readonly (keyof StudentEntries)[]) {
    const chosen = FIELDS.flatMap(({ key, list }) => {
      const value = student[key];
      return list && value && changed.includes(key) && value !== this.stored()?.[key] ? { key, list, value } : [];
    });
    const names = [...new Set(chosen.map(({ list }) => list))];
    const lists = await Promise.all(names.map(name => readingOf<Choices>(this.api.choices[name])));
    const gone = chosen.find(({ list, value }) => {
      const choices = lists[names.indexOf(list)];
      return choices && !choices.some(choice => (typeof choice === 'string' ? choice : choice.value) === value);
    });
    if (gone) this.lists.get(gone.list)?.again();
    return gone?.key;
  }

  /**
   * Opens a further form, and then loads the lists again to offer the new entry. What was typed into this form stays.
   */
  protected async create(open: () => Promise<unknown>) {
    const isSaved = await open();
    for (const list of this.lists.values()) list.again();
    return isSaved;
  }

  /** Chooses the new parent: by the name alone, the user might take another parent who has the same one. */
  protected async createParent() {
    const names = () => readingOf<Choices>(this.api.choices.parents);
    const before = names(); // not as this form has loaded them: colleagues may have added some since
    if (!(await this.create(this.forms.parent))) return;
    const [known, all] = await this.common.waitFor(Promise.all([before, names()]));
    if (!known || !all) return; // a child must not lose its parent because a list did not load
    const added = all.filter(name => !known.includes(name));
    // if nobody can tell who it is, the user chooses: whoever was chosen before is not meant any more
    this.form.at('parentName').set(added.length === 1 ? String(added[0]) : '');
  }

  protected readonly texts = SMS_TEXTS;
  protected readonly ticked = signal<ReadonlySet<number>>(
    new Set(SMS_TEXTS.filter(({ isChecked }) => isChecked).map(({ id }) => id)),
  );
  protected selectData(id: number) {
    this.ticked.update(ticked => {
      const next = new Set(ticked);
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }
}
