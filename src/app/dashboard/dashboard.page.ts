import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { Chip } from '../components/mark/mark';
import { Plate } from '../components/plate/plate';

@Component({
  selector: 'app-dashboard',
  imports: [IonContent, Chip, Plate],
  template: `<ion-content><app-chip status="Running" /><app-plate name="KHB 1207@,@ك هـ ب 1207" /></ion-content>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DashboardPage {}
