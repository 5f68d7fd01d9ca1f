import { TestBed } from '@angular/core/testing';
import { PlateList } from './plate-list';

it('finds a vehicle by a part of its plate in either language, and picks it by keyboard', async () => {
  const list = TestBed.createComponent(PlateList);
  list.componentRef.setInput('vehicles', [
    { vin: 'V1', plateNo: 'RSD 4821@,@ر س د 4821' },
    { vin: 'V2', plateNo: 'KHB 1207@,@ك هـ ب 1207' },
    { vin: 'V3', plateNo: 'KHB 1299' },
  ]);
  const picked: string[] = [];
  list.componentInstance.pick.subscribe(vin => picked.push(vin));
  await list.whenStable();
  const field: HTMLInputElement = list.nativeElement.querySelector('input');
  for (const [text, ...keys] of [
    ['hb12', 'ArrowDown', 'Enter'],
    ['ك هـ', 'Enter'],
    ['none', 'Enter'],
  ]) {
    field.value = text;
    field.dispatchEvent(new Event('input'));
    for (const key of keys) field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  }
  expect(picked).toEqual(['V3', 'V2']);
});
