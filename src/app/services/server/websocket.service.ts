import { Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import type { LiveSocketReply, LiveSocketRequest } from '../../interfaces/live';
import type { websocket } from '../../interfaces/websocket';
import { inOrder } from './in-order';
import { LiveSocket } from './live-socket';

const ENDPOINTS = {
  livetrack: '/Admin/livetrackingendpoint',
  dashboard: '/Admin/livetrackingendpoint',
  alert: '/fleettrackingadmin/alertsmanagerendpoint',
};
type Endpoint = keyof typeof ENDPOINTS;

/** The one live socket and its one consumer. It never reconnects by itself. */
@Injectable({ providedIn: 'root' })
export class WebsocketService {
  private socket?: LiveSocket;
  /** A long frame is taken in in several tasks: those that come meanwhile wait for it. */
  private readonly inOrder = inOrder();
  /** What waits for the socket to open. */
  private queue: string[] = [];
  webSocketInstance?: websocket;

  setProductService(ws: websocket) {
    this.webSocketInstance = ws;
  }

  /** Opens a socket, in place of an earlier one, and sends `request` first. */
  connectSocket(request: LiveSocketRequest, type: Endpoint) {
    if (!Object.hasOwn(ENDPOINTS, type)) return;
    this.disConnectSocket();
    const socket = new LiveSocket(this.address(type));
    this.socket = socket;
    this.queue = [JSON.stringify(request)];
    socket.onopen = () => this.queue.splice(0).forEach(text => socket.send(text));
    socket.onmessage = frame => this.inOrder(() => this.socket === socket && this.receive(frame));
    socket.onfail = refused => this.fail(refused);
  }

  /** Sends on the current socket; without a living one the request is dropped. */
  reSendRequest(request: LiveSocketRequest) {
    if (this.socket?.state === 'open') this.socket.send(JSON.stringify(request));
    else if (this.socket?.state === 'opening') this.queue.push(JSON.stringify(request));
  }

  /** Whether a socket whose address contains `type` is open or opening. */
  isAlive(type: string) {
    return !!this.socket && this.socket.state !== 'closed' && this.socket.url.includes(type);
  }

  disConnectSocket(_type?: string) {
    this.socket?.close();
    this.socket = undefined;
  }

  protected address(type: Endpoint) {
    return serverUrl.adminSocket + ENDPOINTS[type];
  }

  private fail(refused: boolean) {
    this.disConnectSocket();
    this.webSocketInstance?.wsOnError(refused);
  }

  /** One odd record must not end the live data. */
  private receive(frame: LiveSocketReply) {
    if (!this.webSocketInstance) return this.disConnectSocket();
    try {
      return this.webSocketInstance.wsResponse(frame)?.catch(console.error);
    } catch (error) {
      console.error(error);
    }
  }
}

/**
 * A second socket, for a consumer of its own. It gets the dashboard's live data from the web tier.
 * Not in use yet: part of the agreed interface.
 */
@Injectable({ providedIn: 'root' })
export class WebsocketliveService extends WebsocketService {
  protected override address(type: Endpoint) {
    return type === 'dashboard' ? `${serverUrl.websocket}/Web/dashboardendpoint` : super.address(type);
  }
}
