/** What shows something over the page. It weighs as much as a large screen: `Overlays` fetches it. */
export { AlertController } from '@ionic/angular/alert-controller';
export { AngularDelegate } from '@ionic/angular/common';
export { LoadingController } from '@ionic/angular/loading-controller';
export { ModalController } from '@ionic/angular/modal-controller';
export { ToastController } from '@ionic/angular/toast-controller';
