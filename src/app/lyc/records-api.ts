/*
 * Reads, saves and deletes the school's records over AjaxService. The public members build an
 * address or a record, mostly filled in with the company and user of the Session, and many pass it
 * on to the private list, save and delete, which add the server's base address and translate the
 * reply. Reading gives rows or null, while saving and deleting give an Outcome with the text for
 * the user. Parents and tag ids have their own requests where the server answers differently.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import type { Outcome } from '../components/record-form/form';
import { address } from '../domain/address';
import { isFailure, isRecord, parsed, rowsOf, textsOf } from '../domain/reply';
import type { ClassListRow, GateListRow, ParentListRow, TagListRow } from '../interfaces/school';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { deletionOutcome, saveOutcome } from './replies';

/**
 * What the parent form can enter. The id is left out, so a change has to take it from the row that
 * was opened.
 */
export type ParentEntries = Omit<ParentListRow, 'emailAddress' | 'role'>;

/**
 * Replaces the text of a successful outcome and leaves a failed one as it is: with 'Deleted
 * Successfully', a done outcome gets that text, while { done: false, tell: 'Try again' } passes
 * through unchanged.
 */
const said = (tell: string) => (outcome: Outcome) => (outcome.done ? { ...outcome, tell } : outcome);

/** The school's classes, parents, tags and gates. */
@Injectable({ providedIn: 'root' })
export class RecordsApi {
  private readonly ajax = inject(AjaxService);
  /**
   * Kept uncalled here and called when a request is built, so that a request carries the company
   * of that moment and not the one at the creation of this service.
   */
  private readonly company = inject(Session).company;
  private readonly user = inject(Session).user;

  classes = () =>
    this.list<ClassListRow>(address`/class/getClass?schoolId=${this.company()}&branchId=${this.company()}`);
  /** Adds a class, or changes the one with the same two ids. */
  saveClass({ classId, sectionId, tutor, classDescription }: ClassListRow, isNew: boolean) {
    const record = { userName: this.user(), classId, sectionId, tutor, classDescription };
    // Both cases send the same record; isNew decides nothing but the path.
    return this.save(isNew ? '/class/addClass' : '/class/updateClass', { ...this.own(), ...record });
  }
  /**
   * A class is named by classId and sectionId together, the same pair that saveClass sends.
   */
  deleteClass = ({ classId, sectionId }: ClassListRow) =>
    this.delete(
      address`/class/deleteClass?schoolId=${this.company()}&branchId=${this.company()}&sectionId=${sectionId}&classId=${classId}`,
      '',
    );

  /**
   * An arrow function in a field, because the parent table passes this.api.parents on by itself; a
   * plain method would lose its this there.
   */
  parents = (): Observable<ParentListRow[] | null> =>
    this.ajax
      .ajaxPostWithBody<ParentListRow[]>(`${serverUrl.web}/parent/parentdetails`, {
        emailId: '',
        value: 'search',
        companyId: this.company(),
      })
      .pipe(map(rowsOf));
  /**
   * The form's field names are translated into those of the server: the typed mail address, held
   * in fax, goes out as parentEmail. The contact number and the pin are sent as text, even if the
   * form holds numbers.
   */
  addParent = (parent: ParentEntries) =>
    this.save('/parent/addparent', {
      parentContactNo: String(parent.contactNo),
      parentFname: parent.parentFsName,
      parentLname: parent.parentLsName,
      mode: 'New',
      parentEmail: parent.fax,
      parentAddress: parent.address,
      parentCity: parent.city,
      parentState: parent.state,
      pinCode: String(parent.pin),
      parentAddressId: '',
      role: 'parent',
      ...this.own(),
      userImage: '',
      oldEmailAddress: '',
    });
  /** Changes a parent. City, state and pin code are not sent: the server keeps the first ones. */
  updateParent = (parent: ParentEntries, { emailAddress }: ParentListRow) =>
    this.save('/parent/updateparent', {
      emailAddress,
      companyId: this.company(),
      firstName: parent.parentFsName,
      lastName: parent.parentLsName,
      addressLine1: parent.address,
      fax: parent.fax,
      contactNo: parent.contactNo,
    });
  /** Deletes a parent. The server confirms this deletion with a record, all others with plain text. */
  deleteParent = ({ emailAddress }: ParentListRow): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithString(
        address`${serverUrl.web}/parent/deleteParent?companyId=${this.company()}&branchId=${this.company()}&emailAddress=${emailAddress}`,
      )
      .pipe(
        map(reply => isRecord(reply) && reply['message'] === 'success'),
        map(saved => ({ done: saved, tell: saved ? 'Deleted successfully' : 'Try again' })),
      );

  tags = () => this.list<TagListRow>(address`/tag/getTag?schoolId=${this.company()}&branchId=${this.company()}`);
  /** The ids of all tags that no student wears, including those that are not registered yet. */
  tagIds = (): Observable<string[] | null> =>
    this.ajax
      .ajaxGetObject(address`${serverUrl.web}/tag/tagId?schoolId=${this.company()}&branchId=${this.company()}`)
      .pipe(
        map(reply => {
          // A failed request gives null. Any other reply gives a list: the text '["1","2"]'
          // becomes two ids, while text that cannot be parsed, or a reply that is no text, becomes
          // an empty list.
          if (isFailure(reply)) return null;
          return typeof reply === 'string' ? textsOf(parsed<unknown[]>(reply, [])) : [];
        }),
      );
  saveTag({ tagId, tagType }: Pick<TagListRow, 'tagId' | 'tagType'>, isNew: boolean) {
    const schoolId = this.company();
    const lastupdatedBy = this.user();
    // Tags carry the company as schoolId and branchId, so own(), which names it companyId, does
    // not fit here.
    const record = { tagId, schoolId, branchId: schoolId, tagType, lastupdatedBy, lastUpdatedDate: '' };
    return this.save(isNew ? '/tag/addtag' : '/tag/updateTag', record);
  }
  /**
   * The address tag encodes the id, so one such as 'A&B +1' arrives whole. An address joined by
   * hand would break at the &.
   */
  deleteTag = ({ tagId }: TagListRow) => this.delete(address`/tag/deletetag?tagId=${tagId}`, 'Deleted Successfully');

  gates = () => this.list<GateListRow>('/gate/getGate');
  saveGate({ gateName, location, description, deviceimei }: Omit<GateListRow, 'gateid'>, gateid?: number) {
    const record = { ...this.own(), gateName, location, description, deviceimei };
    // The test is for undefined and not for a falsy value, so a gate with the id 0 would be
    // changed and not added again.
    return gateid === undefined
      ? this.save('/gate/addGate', record)
      : this.save('/gate/updateGate', { ...record, gateid });
  }
  deleteGate = ({ gateid }: GateListRow) =>
    this.delete(address`/gate/deleteGate?gateid=${gateid}`, 'Deleted Successfully');

  private own = () => ({ companyId: this.company(), branchId: this.company() });
  /**
   * The paths given to list, save and delete begin with a slash and leave out the base address.
   * Callers must not add it, or it would be there twice.
   */
  private list = <Row extends object>(path: string): Observable<Row[] | null> =>
    this.ajax.ajaxGet<Row[]>(serverUrl.web + path).pipe(map(rowsOf));
  private save = (path: string, record: object) =>
    this.ajax.ajaxPostMethod(serverUrl.web + path, record).pipe(map(saveOutcome));
  /**
   * The order matters: deletionOutcome first turns the raw reply into an Outcome, and said can
   * then change its text.
   */
  private delete = (path: string, tell: string) =>
    this.ajax.ajaxDeleteWithString(serverUrl.web + path).pipe(map(deletionOutcome), map(said(tell)));
}
