import { DestroyRef, Directive, ElementRef, inject, type OnInit, output } from '@angular/core';
import { pageCover } from '../../services/covers';
import { whileShown } from '../../services/while-shown';

/** What opens over the page for a moment: a device's or the browser's back button asks to close it, and the page stays. */
@Directive({ selector: '[appCover]', host: { 'data-cover': '' } })
export class Cover implements OnInit {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);
  private readonly cover = pageCover();
  readonly appCover = output();

  /** It stands in its page, and is out of sight with it. */
  private readonly stands = () => !this.host.closest('.cdk-overlay-container');
  private readonly close = () => this.appCover.emit();

  constructor() {
    whileShown(() => (this.stands() ? this.cover(this.close, false) : () => undefined));
  }

  ngOnInit() {
    if (!this.stands()) this.life.onDestroy(this.cover(this.close));
  }
}
