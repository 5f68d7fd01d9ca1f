/*
 * Turns a dealer's stored devices into the records for the app: stock on the shelf, and sold
 * devices sorted into lists by connection and by end of service.
 */
import type { DealerAssetRecord, DealerAssets, DealerDeviceRecord } from '../../src/app/interfaces/dealer';
import type { Dealers, DealtDevice } from '../records/dealers';
import { dateAfter } from '../time';

/** A device is in the list of expiring ones if its service ends within so many days. */
const NOTICE_DAYS = 30;

export const shelfRecord = (device: DealtDevice): DealerDeviceRecord => ({
  imei: device.imei,
  simno: device.sim,
  provider: device.provider,
  checked: 'false',
  manufacture: device.maker,
  modal: device.model,
  currentAgency: device.dealer,
  previousAgency: device.former ?? '',
});

/** The lists of devices in the answer to a dealer's login. */
export function assetsOf(dealers: Dealers, suffix: string, now: Date): DealerAssets {
  const soon = dateAfter(NOTICE_DAYS, now);
  const assets: DealerAssets = { All: [], Online: [], Offline: [], Expiry: [], Stocks: [] };
  for (const device of dealers.sold(suffix)) {
    const { asset, customer, imei, warranty } = device;
    // Sold devices that aren't in a vehicle appear in none of these lists.
    if (!asset) continue;
    const { status, online } = dealers.heard(device);
    const record: DealerAssetRecord = {
      vin: asset.vin,
      plateNo: asset.plateNo,
      imei,
      status,
      warrantyExpiryDate: warranty,
      companyId: customer!.id,
      companyName: customer!.name,
      subscribe: String(dealers.isSubscribed(asset)),
    };
    assets.All.push(record);
    assets[online ? 'Online' : 'Offline'].push(record);
    // The lists overlap: a vehicle here is also in All and in Online or Offline. The last day
    // counts, and so do ends already past: on 2026-10-20 the limit is 2026-11-19.
    if (warranty <= soon) assets.Expiry.push(record);
  }
  assets.Stocks = dealers.shelf(suffix).map(shelfRecord);
  return assets;
}
