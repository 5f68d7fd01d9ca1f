import type { CommonService } from './common.service';
import type { Texts } from './texts';

/** Asks before a record is sent again whose answer was lost: the server may have it, and would then have it twice. */
export async function mayBeSentAgain(common: CommonService, { t }: Texts): Promise<boolean> {
  const answer = await common.ask({
    header: t('Did it arrive?'),
    message: t('The connection broke before the server answered. It may be in the list already.'),
    buttons: ['Cancel', 'Send again'],
  });
  return answer === 'Send again';
}
