import { inject, Injectable } from '@angular/core';
import { AppPlatform } from './platform';

/** Hands texts and links on. */
@Injectable({ providedIn: 'root' })
export class Sharing {
  private readonly native = inject(AppPlatform).native;

  /**
   * Whether the text is on the clipboard now. Browsers refuse a copy that comes long after a click: a text that is still
   * on its way is announced to them at once.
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

/** A page without a secure address has no clipboard, only the "Copy" of its own selection. */
function copySelected(text: string): boolean {
  const field = Object.assign(document.createElement('textarea'), { value: text });
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}
