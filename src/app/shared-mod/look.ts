import { definePreset } from '@primeuix/themes';
import badge from '@primeuix/themes/aura/badge';
import base from '@primeuix/themes/aura/base';
import button from '@primeuix/themes/aura/button';
import checkbox from '@primeuix/themes/aura/checkbox';
import chip from '@primeuix/themes/aura/chip';
import css from '@primeuix/themes/aura/css';
import datatable from '@primeuix/themes/aura/datatable';
import datepicker from '@primeuix/themes/aura/datepicker';
import iconfield from '@primeuix/themes/aura/iconfield';
import inputtext from '@primeuix/themes/aura/inputtext';
import multiselect from '@primeuix/themes/aura/multiselect';
import ripple from '@primeuix/themes/aura/ripple';
import select from '@primeuix/themes/aura/select';
import tooltip from '@primeuix/themes/aura/tooltip';
import virtualscroller from '@primeuix/themes/aura/virtualscroller';

/** The ink colours of `theme/tokens.scss`. PrimeNG needs values, not variables: it computes other shades from them. */
const ink = {
  50: '#f5f7f9',
  100: '#eaeef2',
  200: '#d0d8df',
  300: '#afbac4',
  400: '#8192a1',
  500: '#566a7c',
  600: '#43586b',
  700: '#2e4051',
  800: '#1f2d3b',
  900: '#101a24',
  950: '#0a1219',
};
const hairline = '#dfe5ea';
const overlay = { borderRadius: '14px', shadow: 'var(--e2)' };

/**
 * PrimeNG's styles for the controls that we use. Add those of each new control. With all of PrimeNG's styles, the first
 * control would take longer to load and to appear.
 */
const components = {
  badge,
  button,
  checkbox,
  chip,
  datatable,
  datepicker,
  iconfield,
  inputtext,
  multiselect,
  ripple,
  select,
  tooltip,
  virtualscroller,
};
/** The cast is for PrimeNG's types, which expect a module in place of the style text. */
const aura = { ...base, css: css as unknown as string, components };

/** PrimeNG in ink: its main colour is the frame's, so that no control competes with a status. */
export const Look = definePreset(aura, {
  semantic: {
    primary: ink,
    focusRing: { width: '2px', style: 'solid', color: '{primary.900}', offset: '2px' },
    formField: {
      borderRadius: '10px',
      paddingX: '12px',
      paddingY: '7px',
      sm: { paddingX: '10px', paddingY: '5px' },
      focusRing: { width: '1px', style: 'solid', color: '{primary.900}', offset: '-1px' },
    },
    content: { borderRadius: '16px' },
    list: { padding: '6px', gap: '2px', option: { padding: '8px 10px', borderRadius: '8px' } },
    overlay: { select: overlay, popover: overlay },
    colorScheme: {
      light: {
        surface: { 0: '#ffffff', ...ink },
        primary: {
          color: '{primary.900}',
          contrastColor: '#ffffff',
          hoverColor: '{primary.700}',
          activeColor: '{primary.950}',
        },
        highlight: {
          background: '{primary.100}',
          focusBackground: '{primary.100}',
          color: '{primary.900}',
          focusColor: '{primary.900}',
        },
        formField: {
          disabledBackground: '{primary.50}',
          borderColor: '{primary.400}',
          hoverBorderColor: '{primary.600}',
          invalidBorderColor: '#b3261e',
          color: '{primary.900}',
          iconColor: '{primary.500}',
          shadow: 'none',
        },
        text: { color: '{primary.900}', hoverColor: '{primary.900}' },
        content: { hoverBackground: '{primary.50}', borderColor: hairline },
        overlay: { select: { borderColor: hairline }, popover: { borderColor: hairline } },
      },
    },
  },
  components: {
    datatable: {
      headerCell: {
        background: '{primary.50}',
        hoverBackground: '{primary.100}',
        selectedBackground: '{primary.50}',
        color: '{primary.600}',
        selectedColor: '{primary.900}',
        padding: '9px 12px',
      },
      bodyCell: { padding: '0 12px' },
    },
    checkbox: { root: { width: '20px', height: '20px', borderRadius: '6px' }, icon: { size: '12px' } },
  },
});
