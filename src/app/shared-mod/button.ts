import { Directive } from '@angular/core';

/**
 * A button that looks like all others, for a place among the desktop controls.
 * Not in use yet: part of the agreed interface.
 */
@Directive({ selector: 'button[appButton]', host: { class: 'btn' } })
export class AppButton {}
