import { Injectable } from '@angular/core';
import { rowsOf } from '../../domain/reply';
import type { DealerAssetRecord, DealerAssets, DealerDeviceRecord } from '../../interfaces/dealer';
import { stored } from '../stored';

type Device = Partial<DealerAssetRecord>;
type ListName = keyof DealerAssets;

const has = (device: Device, values: Device) =>
  Object.entries(values).every(([field, value]) => device[field as keyof Device] === value);

/**
 * Keeps the lists of devices that came with the dealer's login in step with what the dealer changes. What others change
 * is there at the next login.
 */
@Injectable({ providedIn: 'root' })
export class DealerDevices {
  private readonly login = stored('dealerLoginData');

  /** Changes the devices that have these values. */
  change(which: Device, change: Device) {
    this.rewrite(devices => devices.map(device => (has(device, which) ? { ...device, ...change } : device)));
  }

  /** Removes the devices that have these values. */
  remove(which: Device) {
    this.rewrite(devices => devices.filter(device => !has(device, which)));
  }

  /** A renewed device leaves the list of those whose service ends, unless that list reaches to its new date. */
  renew(imei: string, day: string) {
    this.change({ imei }, { warrantyExpiryDate: day });
    this.rewrite(
      devices => {
        const others = devices.filter(device => device.imei !== imei);
        return others.some(({ warrantyExpiryDate = '' }) => warrantyExpiryDate >= day) ? devices : others;
      },
      ['Expiry'],
    );
  }

  /** Adds a new vehicle. Its device has not reported yet. */
  add(vehicle: DealerAssetRecord) {
    this.rewrite(devices => [...devices, vehicle], ['All', 'Offline']);
  }

  addToStock(added: readonly DealerDeviceRecord[]) {
    this.rewrite(devices => [...devices, ...added], ['Stocks']);
  }

  /** Takes the stock as the server has just listed it. */
  takeStock(devices: readonly DealerDeviceRecord[]) {
    this.rewrite(() => devices, ['Stocks']);
  }

  private rewrite(
    change: (devices: readonly Device[]) => readonly Device[],
    lists: readonly ListName[] = ['All', 'Online', 'Offline', 'Expiry', 'Stocks'],
  ) {
    const { assets } = this.login();
    if (!assets) return; // a reload does not keep thousands of devices: their lists come with the next login
    const changed = Object.fromEntries(lists.map(list => [list, change(rowsOf<Device>(assets[list]) ?? [])]));
    this.login.update(login => ({ ...login, assets: { ...assets, ...changed } }));
  }
}
