import { DestroyRef, Directive, ElementRef, inject, type OnInit, output } from '@angular/core';
import { pageCover } from '../../services/covers';
import { whileShown } from '../../services/while-shown';

/** For a list or panel that opens over a page: the back button of the phone or browser closes it, not the page. */
@Directive({ selector: '[appCover]', host: { 'data-cover': '' } })
export class Cover implements OnInit {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);
  private readonly cover = pageCover();
  readonly appCover = output();

  /**
   * Whether it is part of its page. Otherwise it is in the CDK's overlay container, and stays open when the page is
   * left.
   */
  private readonly stands = () => !this.host.closest('.cdk-overlay-container');
  private readonly close = () => this.appCover.emit();

  constructor() {
    whileShown(() => (this.stands() ? this.cover(this.close, false) : () => undefined));
  }

  ngOnInit() {
    if (!this.stands()) this.life.onDestroy(this.cover(this.close));
  }
}
