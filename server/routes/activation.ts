import { parsed } from '../../src/app/domain/reply';
import { type ActivationRecord, PROOFS } from '../../src/app/interfaces/dealer-stock';
import type { Dealers } from '../records/dealers';

/**
 * Whether a dealer may activate this device: it must be the dealer's own, and the customer's documents must be there.
 */
export function activates(dealers: Dealers, dealer: string, data: string | undefined): boolean {
  const { imeiNO = '', customerName, vehicleNo, ...record } = parsed<Partial<ActivationRecord>>(data, {});
  return (
    !!customerName && !!vehicleNo && PROOFS.some(proof => record[proof]) && dealers.find(imeiNO)?.dealer === dealer
  );
}
