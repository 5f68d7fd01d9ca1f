/*
 * Renders one entry of a conversation. All parts derive from the entry input through computed
 * signals: its attachments are split by content type into pictures, sounds and the rest, and each
 * group gets its own kind of element. A click on a picture opens it in a dialog.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import type { ConversationEntryRecord, HelpDeskAttachment } from '../../interfaces/helpdesk';
import { Dialogs } from '../../services/dialogs';
import { TextPipe } from '../../services/texts';
import { MomentPipe } from '../moment';

/**
 * The slash belongs to the test: "image/png" is an image, while a bare "image" is not. A file
 * without a content type matches no kind.
 */
const isA = (kind: string) => (file: HelpDeskAttachment) => !!file.content_type?.startsWith(`${kind}/`);

/** An entry of a conversation: its author, time, text and files. */
@Component({
  selector: 'app-conversation-entry',
  imports: [Icon, MomentPipe, TextPipe],
  template: `
    <div class="who">
      <b>{{ (entry().incoming ? 'Your company' : 'Help desk') | t }}</b>
      <bdi class="num">{{ entry().created_at | moment }}</bdi>
    </div>
    @if (text(); as text) {
      <p dir="auto">{{ text }}</p>
    }
    @for (picture of pictures(); track $index) {
      <button type="button" (click)="enlargeImage(picture.attachment_url)">
        <img loading="lazy" [src]="picture.attachment_url" [alt]="picture.name" />
      </button>
    }
    @for (sound of sounds(); track $index) {
      <audio controls preload="metadata" [src]="sound.attachment_url" [attr.aria-label]="sound.name"></audio>
    }
    @for (file of others(); track $index) {
      <a target="_blank" rel="noopener" [href]="file.attachment_url"><app-icon name="files" />{{ file.name }}</a>
    }
  `,
  styleUrl: './entry.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConversationEntry {
  private readonly dialogs = inject(Dialogs);

  readonly entry = input.required<ConversationEntryRecord>();
  private readonly files = computed(() => this.entry().attachments ?? []);
  protected readonly pictures = computed(() => this.files().filter(isA('image')));
  protected readonly sounds = computed(() => this.files().filter(isA('audio')));
  /**
   * The exact remainder of the two lists above, so each file appears once, and one of unknown type
   * still gets a link.
   */
  protected readonly others = computed(() => this.files().filter(file => !isA('image')(file) && !isA('audio')(file)));
  /**
   * The text. The help desk needs one with every answer, so files without a text are sent with a full stop, which is
   * not shown.
   */
  protected readonly text = computed(() => {
    const text = this.entry().body_text?.trim();
    // A "." with a file becomes empty, and the template then leaves out the paragraph. A "."
    // without files is shown as it is.
    return text === '.' && this.files().length ? '' : text;
  });

  /**
   * The dialog's code is loaded at the first click. The key "image" has to match the name of that
   * component's input.
   */
  protected enlargeImage = (image: string) =>
    this.dialogs.open(() => import('./image-conversation.component'), { image }, 'dialog dialog--wide');
}
