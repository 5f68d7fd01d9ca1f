/*
 * Reads, saves and deletes students on the server and supplies the choices for their form. The
 * requests built here take the company id from the session at the moment of the call, and that one
 * id also serves as school and branch. Replies are mapped before they leave, so callers get rows,
 * choices or an outcome instead of the raw answer.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Choices } from '../../components/field/entry';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { rowsOf, textsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { StudentRecord } from '../../interfaces/school';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { RecordsApi } from '../records-api';
import { deletionOutcome, saveOutcome } from '../replies';

/**
 * What the form hands over. The id travels separately, as an argument of save, and messageAlert
 * may have any type because save puts it through codeOf.
 */
export type StudentEntries = Omit<StudentRecord, 'stin' | 'messageAlert'> & { messageAlert: unknown };

/** The school's students, and the lists for their form. */
@Injectable({ providedIn: 'root' })
export class StudentsApi {
  private readonly ajax = inject(AjaxService);
  private readonly company = inject(Session).company;

  /**
   * An arrow property keeps its `this` when it is passed on without a call, as the student page
   * does with `this.api.list`.
   */
  list = (): Observable<StudentRecord[] | null> =>
    this.ajax
      .ajaxGet<StudentRecord[]>(
        address`${serverUrl.web}/student/getStudent?SchoolId=${this.company()}&branchId=${this.company()}`,
      )
      .pipe(map(rowsOf));

  /**
   * A successful deletion has its message blanked; after a failure the text from deletionOutcome
   * is passed on.
   */
  remove = ({ stin }: StudentRecord): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithString(
        address`${serverUrl.web}/student/deletestudent?companyId=${this.company()}&branchId=${this.company()}&stin=${stin}`,
      )
      .pipe(
        map(deletionOutcome),
        map(({ done: saved, tell }) => ({ done: saved, tell: saved ? '' : tell })),
      );

  /** Adds a student, or changes the one with this id. */
  save(student: StudentEntries, stin?: string) {
    const company = this.company();
    // The key stin is only present for a change: spreading `false` adds nothing, so a new
    // student's record lacks it and has the mode 'NEW' instead.
    const record = {
      rollNo: textOf(student.rollNo),
      mode: stin === undefined ? 'NEW' : '',
      studentName: student.studentName,
      sex: student.sex,
      classId: student.classId,
      sectionId: student.sectionId,
      tagId: student.tagId,
      latlng: '',
      shape: '',
      contactNo: textOf(student.contactNo),
      schoolId: company,
      companyId: company,
      branchId: company,
      userImage: '',
      alerttype: '',
      messageAlert: codeOf(student.messageAlert),
      parentName: student.parentName,
      pickupRoute: student.pickupRoute,
      pickupTrip: student.pickupTrip,
      pickupStop: student.pickupStop,
      dropRoute: student.dropRoute,
      dropTrip: student.dropTrip,
      dropStop: student.dropStop,
      ...(stin !== undefined && { stin }),
    };
    // The test is for undefined, as in the record above, so mode, stin and the call's name stay in
    // step.
    const call = stin === undefined ? 'addStudent' : 'updateStudent';
    return this.ajax.ajaxPostMethod(`${serverUrl.web}/student/${call}`, record).pipe(map(saveOutcome));
  }

  /** The lists to choose from in the student form. */
  readonly choices = {
    parents: () => this.texts(address`/student/getParentname?companyId=${this.company()}`),
    classes: () => this.texts(this.ofSchool('classIds')),
    sections: () => this.texts(this.ofSchool('SectionIds')),
    tags: inject(RecordsApi).tagIds,
    routes: () => this.texts(this.ofSchool('route')),
    trips: () => this.texts(address`/student/getPreferences?key=trip&companyId=${this.company()}`),
    stops: () => this.texts(this.ofSchool('stop')),
    /** The messages for parents. A student's record only stores the number at the start of the text. */
    alerts: () =>
      this.ajax
        .ajaxGetPerference<string[]>(
          address`${serverUrl.web}/student/getPreferences?key=Lycalert&companyId=${this.company()}`,
        )
        .pipe(
          map(reply => {
            // For example, '3 Bus is late' has the code 3 and stays, while 'Bus is late' has none
            // and is dropped.
            const labels = textsOf(reply)?.filter(label => codeOf(label) !== null); // the others could not be stored
            // A list that is missing becomes null, which keeps it distinct from one that is empty.
            return labels?.map(label => ({ value: codeOf(label)!, label })) ?? null;
          }),
        ),
  } satisfies Record<string, () => Observable<Choices | null>>;

  /**
   * Gives a path without the server, which texts puts in front. The choices above may use both
   * helpers although they are declared later, because they call them only when a list is asked
   * for.
   */
  private ofSchool = (list: string) => address`/student/${list}?schoolId=${this.company()}&branchId=${this.company()}`;
  private texts = (path: string) => this.ajax.ajaxGet<string[]>(serverUrl.web + path).pipe(map(textsOf));
}

/** The whole number at the start of a text, or null. */
function codeOf(text: unknown): number | null {
  // parseInt stops at the first character that is no digit: '12 late' gives 12, and a text that
  // starts with a letter gives NaN, which becomes null.
  const code = parseInt(textOf(text), 10);
  return Number.isNaN(code) ? null : code;
}
