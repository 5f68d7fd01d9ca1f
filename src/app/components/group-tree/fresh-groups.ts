import { computed, effect, inject } from '@angular/core';
import { isSame } from '../../domain/same';
import { FleetStore } from '../../services/fleet-store';
import { whenShown } from '../../services/while-shown';
import { GroupListApi } from './group-list-api';

/**
 * Loads the company's vehicles with their groups whenever the host is shown, and when somebody has added or deleted a
 * vehicle meanwhile: forms read them from `storageVariable`.
 */
export function freshGroups() {
  const { list } = inject(FleetStore);
  const { loadGroups } = inject(GroupListApi);
  whenShown(() => void loadGroups());
  const vins = computed(() => list().map(({ vin }) => vin), { equal: isSame });
  let before = vins();
  effect(() => {
    const now = vins();
    if (before.length && now !== before) void loadGroups();
    before = now;
  });
}
