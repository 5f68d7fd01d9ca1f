import { computed, type Signal } from '@angular/core';
import type { Entry } from '../../components/field/entry';
import { REVERSIBLE } from '../../domain/vehicle-record/joined';
import type { InputLabel } from '../../interfaces/vehicle-record';
import type { VehicleForm } from './vehicle-form';

/** A tick box beside the name. */
interface Box {
  on: Signal<boolean>;
  set: (on: boolean) => void;
}
/** A digital input or output of a device, with its name and tick boxes. */
export interface Line {
  label: Entry<string>;
  flag?: Box;
  /** Missing for digital input 1, which can't be reversed. */
  reversed?: Box;
}

const FOUR = [0, 1, 2, 3];

export function inputLines(form: VehicleForm): Line[] {
  const at = form.at('inputs');
  return FOUR.map(i => {
    const change = (part: Partial<InputLabel>) =>
      at.set(FOUR.map(n => ({ label: '', flag: false, ...at.value()?.[n], ...(n === i && part) })));
    const reversed = reversedBox(form, 'input', i + 1);
    return {
      label: labelOf(
        at,
        `Digital input ${i + 1}`,
        all => all?.[i]?.label,
        label => change({ label }),
        reversed,
      ),
      flag: { on: computed(() => !!at.value()?.[i]?.flag), set: flag => change({ flag }) },
      reversed,
    };
  });
}

export function outputLines(form: VehicleForm): Line[] {
  const at = form.at('outputs');
  return FOUR.map(i => {
    const change = (label: string) => at.set(FOUR.map(n => (n === i ? label : (at.value()?.[n] ?? ''))));
    const reversed = reversedBox(form, 'output', i + 1);
    return { label: labelOf(at, `Digital output ${i + 1}`, all => all?.[i], change, reversed), reversed };
  });
}

/**
 * One of the four names as a field of its own. The four share one error message, which is shown where a name is
 * missing.
 */
function labelOf<All>(
  at: Entry<All>,
  label: string,
  read: (all: All) => string | undefined,
  set: (label: string) => void,
  reversed?: Box,
): Entry<string> {
  const value = computed(() => read(at.value()) ?? '');
  return {
    name: label,
    field: computed(() => ({ key: at.name as never, label, kind: 'choice' as const })),
    value,
    before: computed(() => read(at.before()) ?? ''),
    fault: computed(() => (reversed?.on() && !value() ? at.fault() : undefined)),
    set,
  };
}

function reversedBox(form: VehicleForm, kind: 'input' | 'output', number: number): Box | undefined {
  const place = REVERSIBLE.findIndex(line => line.kind === kind && line.number === number);
  if (place < 0) return undefined;
  const at = form.at('reversed');
  return {
    on: computed(() => !!at.value()?.[place]),
    set: on => at.set(REVERSIBLE.map((_, i) => (i === place ? on : !!at.value()?.[i]))),
  };
}
