import { ChangeDetectionStrategy, Component } from '@angular/core';
import { NodataImageComponent } from '../components/nodata-image/nodata-image';
import { PageFrame } from '../components/page-frame/page-frame';
import { TextPipe } from '../services/texts';

/** The page for a share link that is wrong or has expired. */
@Component({
  selector: 'app-wrong-link',
  imports: [NodataImageComponent, PageFrame, TextPipe],
  template: `
    <app-frame heading="Warning!" [alone]="true" [still]="true">
      <div class="none" role="alert">
        <app-nodata-image imageName="link-break" />
        <b>{{ 'Invalid URL...' | t }}</b>
        {{ 'The link is incomplete or has expired. Ask whoever sent it for a new one.' | t }}
        <a class="btn btn--ink" href="#/">{{ 'LOGIN' | t }}</a>
      </div>
    </app-frame>
  `,
  styles: `
    .none {
      block-size: 100%;
      padding: 14px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class WrongLinkPage {}
