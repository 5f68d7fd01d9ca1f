import { Injectable } from '@angular/core';
import amiri from '@expo-google-fonts/amiri/400Regular/Amiri_400Regular.ttf' with { loader: 'base64' };
import { settings } from '../../../environments/settings';
import { lookUp } from '../../domain/look-up';
import { dataAddress } from '../platform/files';
import centralregion from './logos/centralregion.png' with { loader: 'dataurl' };
import halvo from './logos/halvo.png' with { loader: 'dataurl' };

/** Logos and font for exports. They are large: load this file with the first export. */
@Injectable({ providedIn: 'root' })
export class PdfLogoService {
  /** The names that a login's `pdfDownloadLogo` may give, each with its picture: three times as wide as high. */
  readonly imgdata: Readonly<Record<string, string>> = { Halvo: halvo, centralregion };
  /** Covers Latin and Arabic script. */
  readonly font = { 'Amiri-Regular': amiri };

  /** The picture that this login's exports show, if any. One that can't be had is left out. */
  async logo(name: string | undefined): Promise<string | undefined> {
    const address = lookUp(settings.exportLogos, name);
    if (!address) return lookUp(this.imgdata, name);
    try {
      const picture = await (await fetch(address)).blob();
      if (picture.type !== 'image/png') throw new Error(`${address} is no PNG picture`);
      return await dataAddress(picture);
    } catch (error) {
      console.error(error);
      return undefined;
    }
  }
}
