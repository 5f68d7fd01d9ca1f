import { parsed } from '../../src/app/domain/reply';
import { type ActivationRecord, PROOFS } from '../../src/app/interfaces/dealer-stock';
import type { Dealers } from '../records/dealers';

/** Whether a dealer may activate a device with these details: it is one of their own, and the customer has papers. */
export function activates(dealers: Dealers, dealer: string, data: string | undefined): boolean {
  const { imeiNO = '', customerName, vehicleNo, ...record } = parsed<Partial<ActivationRecord>>(data, {});
  return (
    !!customerName && !!vehicleNo && PROOFS.some(proof => record[proof]) && dealers.find(imeiNO)?.dealer === dealer
  );
}
