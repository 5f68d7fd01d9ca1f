import { Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import type { LiveSocketRequest } from '../../interfaces/live';
import type { websocket } from '../../interfaces/websocket';
import { inOrder } from './in-order';
import { heldIn, isShort } from './read-json';

const ENDPOINTS = {
  livetrack: '/Admin/livetrackingendpoint',
  dashboard: '/Admin/livetrackingendpoint',
  alert: '/fleettrackingadmin/alertsmanagerendpoint',
};
type Endpoint = keyof typeof ENDPOINTS;

/** The one live socket and its one consumer. It never reconnects by itself. */
@Injectable({ providedIn: 'root' })
export class WebsocketService {
  private socket?: WebSocket;
  /** A long frame is read in several tasks: those that come meanwhile wait for it. */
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
    const socket = this.open(this.address(type));
    if (!socket) return this.fail();
    this.socket = socket;
    this.queue = [JSON.stringify(request)];
    socket.onopen = () => this.queue.splice(0).forEach(text => socket.send(text));
    socket.onmessage = ({ data }) => this.hear(socket, data);
    socket.onerror = () => this.fail();
    socket.onclose = ({ wasClean }) => !wasClean && this.fail();
  }

  /** Sends on the current socket; without a living one the request is dropped. */
  reSendRequest(request: LiveSocketRequest) {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(JSON.stringify(request));
    else if (this.socket?.readyState === WebSocket.CONNECTING) this.queue.push(JSON.stringify(request));
  }

  /** Whether a socket whose address contains `type` is open or opening. */
  isAlive(type: string) {
    return !!this.socket && this.socket.readyState <= WebSocket.OPEN && this.socket.url.includes(type);
  }

  disConnectSocket(_type?: string) {
    const socket = this.socket;
    if (!socket) return;
    socket.onopen = socket.onmessage = socket.onerror = socket.onclose = null;
    socket.close();
    this.socket = undefined;
  }

  protected address(type: Endpoint) {
    return serverUrl.adminSocket + ENDPOINTS[type];
  }

  /** An address that the settings lack or misspell throws at once. */
  private open(url: string) {
    try {
      return new WebSocket(url);
    } catch {
      return undefined;
    }
  }

  private fail() {
    this.disConnectSocket();
    this.webSocketInstance?.wsOnError();
  }

  private hear(socket: WebSocket, text: string) {
    const isOpen = () => this.socket === socket;
    this.inOrder(() => {
      if (!isOpen()) return;
      return isShort(text) ? this.receive(text) : heldIn(text).then(frame => isOpen() && this.receive(frame));
    });
  }

  /** One odd record must not end the live data. */
  private receive(frame: unknown) {
    if (!this.webSocketInstance) return this.disConnectSocket();
    let reply;
    try {
      reply = typeof frame === 'string' ? JSON.parse(frame) : frame;
    } catch {
      return this.fail();
    }
    try {
      return this.webSocketInstance.wsResponse(reply)?.catch(console.error);
    } catch (error) {
      console.error(error);
    }
  }
}

/** A second socket with a consumer of its own, which finds the dashboard's feed at the web tier. */
@Injectable({ providedIn: 'root' })
export class WebsocketliveService extends WebsocketService {
  protected override address(type: Endpoint) {
    return type === 'dashboard' ? `${serverUrl.websocket}/Web/dashboardendpoint` : super.address(type);
  }
}
