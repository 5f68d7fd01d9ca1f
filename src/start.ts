import { Directionality } from '@angular/cdk/bidi';
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import {
  ErrorHandler,
  inject,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
  provideZonelessChangeDetection,
} from '@angular/core';
import { bootstrapApplication, REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation, withRouterConfig } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';
import { AppComponent } from './app/app.component';
import { routes } from './app/app.routes';
import { screens } from './app/screens';
import { uncoverPage } from './app/services/covers';
import { readJson } from './app/services/server/read-json';
import { writeJson } from './app/services/server/write-json';
import { Errors } from './app/services/shell/errors';
import { PageDirection } from './app/services/shell/page-direction';
import { SCREENS } from './app/services/screens';
import { Shell } from './app/shell';

const ionicOptions = { mode: 'md', useSetInputAPI: true } as const;
/** The same as Ionic's own provider, without the dialogs and popovers that it would load at once. */
const ionic = [
  { provide: ConfigToken, useValue: ionicOptions },
  provideAppInitializer(() => {
    document.documentElement.classList.add('ion-ce');
    initialize(ionicOptions);
  }),
  provideComponentInputBinding(),
];

/** Rejects if the app can't start. */
export const started = bootstrapApplication(AppComponent, {
  providers: [
    provideZonelessChangeDetection(),
    provideBrowserGlobalErrorListeners(),
    ionic,
    // without this, the browser computes all styles again whenever a component appears or disappears
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    provideHttpClient(withInterceptors([readJson, writeJson])),
    provideRouter(
      // closes open panels and dialogs before any change of the address
      [{ path: '', canActivateChild: [uncoverPage], children: routes }],
      withHashLocation(),
      // if the user decides to stay on a page, the browser's history is put back as it was
      withRouterConfig({ canceledNavigationResolution: 'computed' }),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useClass: Errors },
    { provide: Directionality, useClass: PageDirection },
    provideAppInitializer(() => inject(Shell).start()),
    { provide: SCREENS, useValue: screens },
  ],
});
