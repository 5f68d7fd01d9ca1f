import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { FieldOf } from '../../components/field/entry';
import { FileButton } from '../../components/file-button/file-button';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { isSame } from '../../domain/same';
import { PROOFS } from '../../interfaces/dealer-stock';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whileShown } from '../../services/while-shown';
import { ACTIVATION_CHECKS, type ActivationEntries, activationRecord, NEW_ACTIVATION, progress } from './activation';
import { ActivationApi } from './activation-api';

const FIELDS: readonly FieldOf<ActivationEntries>[] = [
  { key: 'customerName', label: 'Customer name', required: 'Enter a name.', half: true },
  { key: 'mobile', label: 'Mobile number', kind: 'phone', required: true, check: ACTIVATION_CHECKS.mobile, half: true },
  { key: 'address', label: 'Address', required: 'Enter an address.' },
  { key: 'mail', label: 'Email Address', kind: 'mail', required: true, check: ACTIVATION_CHECKS.mail },

  {
    key: 'proof',
    label: 'Document',
    kind: 'choice',
    choices: () => PROOFS,
    required: 'Choose a document.',
    half: true,
  },
  {
    key: 'proofNumber',
    label: 'Document number',
    kind: 'code',
    required: true,
    check: ACTIVATION_CHECKS.proofNumber,
    half: true,
  },

  { key: 'imeiNO', label: 'IMEI', kind: 'phone', required: true, check: ACTIVATION_CHECKS.imeiNO },
  {
    key: 'vehNo',
    label: 'Registration number',
    kind: 'code',
    required: true,
    check: ACTIVATION_CHECKS.vehNo,
    half: true,
  },
  { key: 'EngineNo', label: 'Engine number', kind: 'code', required: true, half: true },
  { key: 'ChassisNo', label: 'Chassis number', kind: 'code', required: true },
];
const section = (title: string, ...keys: (keyof ActivationEntries)[]) => ({ title, keys, open: signal(false) });

/** Activates a device for a customer, and sends the customer's papers along. */
@Component({
  selector: 'app-device-activation',
  imports: [DigitsPipe, FieldTable, FileButton, FormSubmit, Icon, PageFrame, TextPipe],
  templateUrl: './device-activation.page.html',
  styleUrl: './device-activation.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DeviceActivationPage {
  private readonly api = inject(ActivationApi);
  private readonly common = inject(CommonService);
  private readonly router = inject(Router);

  protected readonly customer = section('Customer details', 'customerName', 'mobile', 'address', 'mail');
  protected readonly documents = section('Documents', 'proof', 'proofNumber');
  protected readonly vehicle = section('Vehicle details', 'imeiNO', 'vehNo', 'ChassisNo', 'EngineNo');
  protected readonly sections = [this.customer, this.documents, this.vehicle];
  protected readonly showFiles = signal(false);

  /**
   * Counts the activated devices. A saved form keeps its entries as the new record, so the next customer needs a new,
   * empty record.
   */
  private readonly customers = signal(0);
  protected readonly form: Form<ActivationEntries> = recordForm({
    record: () => {
      this.customers();
      return { ...NEW_ACTIVATION };
    },
    fields: () => FIELDS,
    missing: () => {
      const isWrong = (key: keyof ActivationEntries) => !!this.form.at(key).fault();
      for (const { keys, open } of this.sections) if (keys.some(isWrong)) open.set(true);
      return {};
    },
    save: entries => this.submit(entries),
  });

  protected readonly queue = this.form.at('papers').value;

  /** What was typed: more papers don't move the progress bar. */
  private readonly typed = computed(() => ({ ...this.form.entered(), papers: [] }), { equal: isSame });
  /** How much the progress bar goes back after a paper was removed, until a field is changed. */
  private readonly lost = linkedSignal({ source: this.typed, computation: () => 0 });
  protected readonly count = computed(() =>
    this.form.changed().some(key => key !== 'papers') || this.lost()
      ? Math.max(0, progress(this.typed()) - this.lost())
      : 0,
  );

  constructor() {
    whileShown(() => {
      for (const section of this.sections) section.open.set(section === this.customer);
      return () => this.clear();
    });
  }

  protected onFileChange(files: readonly File[]) {
    this.form.at('papers').set([...this.queue(), ...files]);
    this.customer.open.set(false);
  }
  protected delete(position: number) {
    this.form.at('papers').set(this.queue().filter((_, i) => i !== position));
    this.lost.set(0.1);
  }

  private async submit(entries: ActivationEntries): Promise<Outcome<ActivationEntries>> {
    void this.common.askToWait('please wait until the process is finished');
    if (!this.queue().length) {
      this.documents.open.set(true);
      return { tell: 'please insert one document ' };
    }
    const reply = this.api.activate(activationRecord(entries), this.queue());
    const result = await answerOf(reply, 'away');
    if (result === 'away') return { tell: 'Something went wrong' };
    if (result === 'refused') return { tell: 'please give an valid details to activate' };
    return { done: true, tell: 'device activated' };
  }

  protected leave() {
    this.clear();
    void this.router.navigateByUrl('/dashboard');
  }

  private clear() {
    this.customers.update(count => count + 1);
    this.form.reset();
  }
}
