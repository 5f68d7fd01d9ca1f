import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular';

@Component({
  selector: 'app-login',
  imports: [IonContent],
  template: `<ion-content>login</ion-content>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LoginPage {}
