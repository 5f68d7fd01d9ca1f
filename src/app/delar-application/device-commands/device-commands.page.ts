import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { of, tap } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { PlateCombo } from '../../components/plate-list/plate-combo';
import { FieldTable } from '../../components/record-form/field-table';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { lookUp } from '../../domain/look-up';
import { latinDigits } from '../../domain/text';
import type { CatalogueCommand, CommandedVehicle } from '../../interfaces/commands';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { load, mapped } from '../../services/load';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { CompaniesApi } from '../dashboard/companies-api';
import { DeviceCommandsApi } from './device-commands-api';

interface Entries {
  company: string;
  /** Device and plate: two vehicles may have the same plate, and a device may move to another vehicle. */
  vehicle: string;
  command: string;
}

/** The choice with which the user types a command instead of choosing one. */
const OTHER = 'other';

const MOVED = 'This vehicle has another device now. Try again.';

const keyOf = ({ imei, plateNo }: CommandedVehicle) => `${imei} ${plateNo}`;

/** Sends a command to a customer's device. Each choice makes the next field appear. */
@Component({
  selector: 'app-device-commands',
  imports: [Field, FieldTable, FormSubmit, Icon, PageFrame, PlateCombo, TextPipe],
  templateUrl: './device-commands.page.html',
  styleUrl: './device-commands.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DeviceCommandsPage {
  private readonly api = inject(DeviceCommandsApi);
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly texts = inject(Texts);

  private readonly catalogue = load(this.api.catalogue);
  private readonly listed = load(inject(CompaniesApi).companies);
  /** The customers from the last loaded list are offered at once. */
  private readonly cached = stored('dashboardData');
  private readonly companies = mapped(this.listed, companies =>
    (companies ?? this.cached()).map(({ companyId, companyName }) => ({
      value: companyId,
      label: companyName || companyId,
    })),
  );

  protected readonly form = recordForm<Entries>({
    record: () => ({ company: '', vehicle: '', command: '' }),
    fields: ({ company, vehicle }): FieldOf<Entries>[] => [
      {
        key: 'company',
        label: 'Company',
        kind: 'choice',
        required: 'Choose a company.',
        choices: this.companies,
        named: true,
      },
      ...(company ? [VEHICLE] : []),
      ...(vehicle ? [{ ...COMMAND, choices: this.commands }] : []),
    ],
    settle: entries => this.confirm(entries),
    save: entries => this.sendCommand(entries),
  });

  protected readonly vehicles = load(
    () => this.form.entered().company,
    company => (company ? this.api.vehicles(company).pipe(tap(list => this.tellChanges(list))) : of([])),
  );
  protected readonly plates = computed(
    () => this.vehicles().value?.map(row => ({ vin: keyOf(row), plateNo: row.plateNo ?? row.imei })) ?? [],
  );
  private readonly vehicle = computed(() =>
    this.vehicles().value?.find(row => keyOf(row) === this.form.entered().vehicle),
  );
  private readonly commands = () => {
    const { state, value } = this.catalogue();
    const known = lookUp(value, this.vehicle()?.model) ?? [];
    const commands = known.map((entry): CatalogueCommand => (typeof entry === 'string' ? { value: entry } : entry));
    const choices = commands.map(({ value, label = value }) => ({ value, label }));
    return { state, value: [...choices, { value: OTHER, label: 'Another command' }] };
  };
  protected readonly typed = computed(() => this.form.entered().command === OTHER);
  /** The typed command. It is cleared when another vehicle is chosen. */
  protected readonly commandBox = linkedSignal({ source: () => this.form.entered().vehicle, computation: () => '' });

  constructor() {
    whenShownAgain(() => {
      this.listed.again();
      this.vehicles.again();
    });
  }

  private tellChanges(list: readonly CommandedVehicle[] | null) {
    if (list?.length === 0) void this.common.presentToast('No vehicle in this company');
    const { vehicle } = this.form.entered();
    if (!vehicle || !list || list.some(row => keyOf(row) === vehicle)) return;
    this.form.at('vehicle').set('');
    void this.common.presentToast(MOVED);
  }

  protected clearMsgBox() {
    void this.common.presentToast(this.commandBox() ? 'Your command box is clear' : 'Nothing to clear in command box');
    this.commandBox.set('');
  }

  /** The text that is sent to the device. */
  private textOf = ({ command }: Entries) => (this.typed() ? latinDigits(this.commandBox()) : command);

  /** Asks before a command goes out: it may cut an engine, and can't be taken back. */
  private async confirm(entries: Entries): Promise<boolean> {
    const vehicle = this.vehicle();
    const command = this.textOf(entries);
    if (!vehicle || !command) return true; // the form says what is missing
    const { t, n, splitNameArabic } = this.texts;
    const known = this.commands().value.find(({ value }) => value === entries.command && value !== OTHER);
    const answer = await this.common.ask({
      header: t('Send this command?'),
      subHeader: n(splitNameArabic(vehicle.plateNo)) || vehicle.imei,
      message: known ? t(known.label) : command,
      buttons: ['Cancel', 'Send'],
    });
    return answer === 'Send';
  }

  private async sendCommand(entries: Entries): Promise<Outcome<Entries>> {
    const vehicle = this.vehicle();
    const command = this.textOf(entries);
    if (!vehicle) return { at: 'vehicle' };
    if (!command) return { tell: 'Enter the Commands' };
    // the customer may have moved the device since the list was loaded
    const now = await answerOf(this.api.vehicles(entries.company));
    if (!now) return { tell: 'Command not worked!' };
    if (!now.some(row => keyOf(row) === entries.vehicle)) {
      this.form.at('vehicle').set('');
      this.vehicles.again();
      return { tell: MOVED, at: 'vehicle' };
    }
    const saved = await answerOf(this.api.send(vehicle, command), false);
    return { done: saved, tell: saved ? 'Command sent' : 'Command not worked!' };
  }

  protected leave() {
    void this.nav.navigateRoot('/tabs-login/new-dashboard');
  }
}

const VEHICLE: FieldOf<Entries> = {
  key: 'vehicle',
  label: 'Vehicle',
  kind: 'vehicle',
  required: true,
  follows: 'company',
};
const COMMAND: FieldOf<Entries> = {
  key: 'command',
  label: 'Command',
  kind: 'choice',
  required: 'Choose a command.',
  follows: 'vehicle',
};
