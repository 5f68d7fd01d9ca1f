import { inject, Injectable } from '@angular/core';
import { CommonService } from '../common.service';
import { Dealer } from '../sessions/dealer';
import { Texts } from '../texts';

/** Asks a dealer for the password before something is deleted. The server checks it. */
@Injectable({ providedIn: 'root' })
export class DealerPassword {
  private readonly common = inject(CommonService);
  private readonly dealer = inject(Dealer);
  private readonly texts = inject(Texts);

  /** "unknown" if the server does not answer. */
  async check(password: string): Promise<'right' | 'wrong' | 'unknown'> {
    const { company, user } = this.dealer;
    const answer = await this.dealer.check({ company: company(), user: user(), password });
    if ('token' in answer) return 'right';
    return answer.refused ? 'wrong' : 'unknown';
  }

  /** Asks for the password, and resolves to whether it is right. `question` is not translated. */
  async confirm(question: string): Promise<boolean> {
    const placeholder = this.texts.t('Enter the password');
    const typed = await this.common.enter<{ Password: string }>(
      { header: 'Are you sure?', message: question, buttons: ['Cancel', 'Ok'] },
      [{ name: 'Password', type: 'password', placeholder }],
    );
    if (!typed) return false;
    const answer = await this.common.waitFor(this.check(typed.Password));
    if (answer === 'wrong') void this.common.presentToast('Password does not match');
    if (answer === 'unknown') void this.common.presentToast('Something went wrong');
    return answer === 'right';
  }
}
