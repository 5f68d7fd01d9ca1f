import { inject, Injectable } from '@angular/core';
import { AppPlatform } from './platform';

/** Hands files to the user: a browser downloads them, a phone's app keeps them among its documents. */
@Injectable({ providedIn: 'root' })
export class Files {
  private readonly native = inject(AppPlatform).native;

  /** Replaces a file of the same name. Resolves to its path on a phone, its name in a browser, null if it failed. */
  async save(name: string, content: Blob): Promise<string | null> {
    const safeName = name.replace(/[\\/:*?"<>|]/g, '-');
    if (!this.native) return download(safeName, content);
    try {
      const { Directory, Filesystem } = await import('@capacitor/filesystem');
      const data = (await dataAddress(content)).split(',')[1];
      const file = { path: safeName, data, directory: Directory.Documents, recursive: true };
      return (await Filesystem.writeFile(file)).uri;
    } catch (error) {
      console.error(error);
      return null;
    }
  }

  /** Shows a saved file in the phone's viewer for its type; a browser shows its downloads itself. */
  async open(filePath: string, contentType: string): Promise<void> {
    if (!this.native) return;
    const { FileOpener } = await import('@capacitor-community/file-opener');
    await FileOpener.open({ filePath, contentType }).catch(error => console.error(error));
  }
}

function download(name: string, content: Blob): string {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000); // some browsers first ask the user where to save it
  return name;
}

/** A file's content as a "data:" address. */
export async function dataAddress(content: Blob): Promise<string> {
  const reader = new FileReader();
  reader.readAsDataURL(content);
  await new Promise((done, fail) => Object.assign(reader, { onload: done, onerror: fail }));
  return reader.result as string;
}
