import { inject, Injectable } from '@angular/core';
import { AppPlatform } from './platform';

/** Copies and shares texts and links. */
@Injectable({ providedIn: 'root' })
export class Sharing {
  private readonly native = inject(AppPlatform).native;

  /**
   * Copies a text, and resolves to whether that worked. Browsers refuse a copy that comes long after the click, so a
   * text that still loads is handed to the clipboard at once, as a promise.
   */
  async copy(text: string | Promise<string>): Promise<boolean> {
    try {
      if (this.native) await (await import('@capacitor/clipboard')).Clipboard.write({ string: await text });
      else if (!navigator.clipboard) return copySelected(await text);
      else if (typeof text === 'string' || !('ClipboardItem' in window))
        await navigator.clipboard.writeText(await text);
      else await navigator.clipboard.write([new ClipboardItem({ 'text/plain': text.then(plain) })]);
      return true;
    } catch {
      return false;
    }
  }

  /** Opens the share sheet; false where there is none. What the user does with it stays with the user. */
  async share(content: { text: string; url: string }): Promise<boolean> {
    if (!this.native && !navigator.share) return false;
    const sheet = this.native ? (await import('@capacitor/share')).Share : navigator;
    await sheet.share(content).catch(() => undefined);
    return true;
  }
}

const plain = (text: string) => new Blob([text], { type: 'text/plain' });

/** For pages without HTTPS, which have no `navigator.clipboard`: selects the text and runs the old "copy" command. */
function copySelected(text: string): boolean {
  const field = Object.assign(document.createElement('textarea'), { value: text });
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}
