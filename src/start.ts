import { provideHttpClient } from '@angular/common/http';
import {
  ErrorHandler,
  inject,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
  provideZonelessChangeDetection,
} from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation, withPreloading } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppComponent } from './app/app.component';
import { routes } from './app/app.routes';
import { Preloading } from './app/preloading';
import { screens } from './app/screens';
import { Errors } from './app/services/errors';
import { SCREENS } from './app/services/screens';
import { Shell } from './app/shell';

bootstrapApplication(AppComponent, {
  providers: [
    provideZonelessChangeDetection(),
    provideBrowserGlobalErrorListeners(),
    provideIonicAngular({ mode: 'md', useSetInputAPI: true }),
    provideHttpClient(),
    provideRouter(routes, withHashLocation(), withPreloading(Preloading)),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useClass: Errors },
    provideAppInitializer(() => inject(Shell).start()),
    { provide: SCREENS, useValue: screens },
  ],
}).catch(error => console.error(error));
