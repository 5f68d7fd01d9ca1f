/*
 * Checks that inserted values are encoded while a leading base address stays intact.
 */
import { address } from './address';

test('no inserted value changes the path or the query of an address', () => {
  const base = 'https://fleet.example.com:8443/Web';
  expect(address`${base}/device/${'../login?x#y'}/assets/${'AB 12'}`).toBe(
    `${base}/device/..%2Flogin%3Fx%23y/assets/AB%2012`,
  );
  expect(address`${base}/report?user=${'a+b&c=d'}&vins=${['V1', 'V2']}&none=${undefined}`).toBe(
    `${base}/report?user=a%2Bb%26c%3Dd&vins=V1%2CV2&none=`,
  );
  // Here fixed text opens the address, so even the first value is encoded.
  expect(address`/reports/${'أ ب ج'}`).toBe('/reports/%D8%A3%20%D8%A8%20%D8%AC');
});
