import { Injectable } from '@angular/core';
import { settings } from '../../../environments/settings';
import { rowsOf } from '../../domain/reply';
import type { CameraDeviceEntry } from '../../interfaces/diagnostics';
import { androidBridge } from './host';

/** The name under which every camera is registered. */
const USER = 'admin';

/** IP cameras. The Android app knows them and shows their video; elsewhere there are none. */
@Injectable({ providedIn: 'root' })
export class Cameras {
  get there(): boolean {
    return !!androidBridge().getDeviceList;
  }

  /** Null when the list can't be read. */
  list(): CameraDeviceEntry[] | null {
    try {
      return rowsOf<CameraDeviceEntry>(androidBridge().getDeviceList?.());
    } catch (error) {
      console.error(error);
      return null;
    }
  }

  /** Opens a camera's video. False without the settings that it needs. */
  show(devId: string): boolean {
    const { cameraAccount, cameraPassword } = settings;
    if (!cameraAccount || !cameraPassword) return false;
    androidBridge().onClickVideo?.(devId, cameraAccount, cameraPassword);
    return true;
  }

  /** Registers a camera. Nobody learns whether that worked. False without the setting that it needs. */
  add(devId: string): boolean {
    if (!settings.cameraPassword) return false;
    androidBridge().addDeviceInAdmin?.(devId, USER, settings.cameraPassword);
    return true;
  }

  /** Starts the Android app's own way to add a camera. */
  addOverWifi = () => androidBridge().wifiAccess?.();
}
