/*
 * Drives the live socket service through a fake socket whose opening, messages and failures the
 * tests trigger by hand. A request goes in through `connectSocket` or `reSendRequest`, and a frame
 * comes back out at `wsResponse` of the registered screen, or a failure at `wsOnError`. The mocked
 * screen is shared by the tests, so its calls are cleared before each one. The service has to be
 * given its screen before frames arrive, since a frame without a consumer makes it disconnect.
 */
import { TestBed } from '@angular/core/testing';
import { serverUrl } from '../../../environments/environment';
import type { LiveSocketRequest } from '../../interfaces/live';
import { FakeSocket } from '../testing/fake-socket';
import { cutJson } from './cut-json';
import { WebsocketliveService, WebsocketService } from './websocket.service';

const asks = (mode: LiveSocketRequest['mode'], dashboardVin = '') => ({ mode, dashboardVin }) as LiveSocketRequest;

let service: WebsocketService;
const screen = { wsResponse: vi.fn(), wsOnError: vi.fn() };

beforeEach(() => {
  FakeSocket.install();
  vi.clearAllMocks();
  serverUrl.adminSocket = 'wss://live.example.com';
  service = TestBed.inject(WebsocketService);
  service.setProductService(screen);
});
afterEach(() => vi.unstubAllGlobals());

test('requests that are made while the socket opens are sent in their order', () => {
  expect(service.isAlive('livetrack')).toBe(false);
  service.connectSocket(asks('dashboardData'), 'livetrack');
  // The socket is still opening, so this joins the queue behind the request of `connectSocket`.
  // Opening empties the queue from the front; the third request finds the socket open and is sent
  // directly.
  service.reSendRequest(asks('liveTrackConnect', 'V1'));
  expect(service.isAlive('livetrack')).toBe(true);
  expect(FakeSocket.last.url).toBe('wss://live.example.com/Admin/livetrackingendpoint');

  FakeSocket.last.open();
  service.reSendRequest(asks('liveTrackDisConnect', 'V1'));
  expect(FakeSocket.last.modes).toEqual(['dashboardData', 'liveTrackConnect V1', 'liveTrackDisConnect V1']);
});

test('the second socket reads the dashboard at the web tier, and leaves the first alone', () => {
  serverUrl.websocket = 'wss://web.example.com';
  service.connectSocket(asks('dashboardData'), 'livetrack');
  TestBed.inject(WebsocketliveService).connectSocket(asks('dashboardData'), 'dashboard');
  expect(FakeSocket.last.url).toBe('wss://web.example.com/Web/dashboardendpoint');
  // The subclass is injected as an instance of its own, with its own socket and queue, so its
  // connecting does not close this one.
  expect(service.isAlive('livetrack')).toBe(true);
});

test('a new socket closes the one before, whose late messages are ignored', () => {
  service.connectSocket(asks('dashboardData'), 'livetrack');
  const former = FakeSocket.last.open();
  service.connectSocket(asks('dashboardData'), 'livetrack');
  expect(former.closed).toBe(true);
  former.tell({ alerts: null });
  // The handler for messages compares sockets, but the one for failures does not. A closed socket
  // must therefore report nothing itself, or its late end would disconnect the successor and alarm
  // the screen.
  former.end(false);

  service.disConnectSocket('livetrack');
  // With no socket left, the request is dropped: it is neither queued for a later connection nor
  // an error.
  service.reSendRequest(asks('dashboardData'));
  expect(service.isAlive('livetrack')).toBe(false);
  expect(screen.wsResponse).not.toHaveBeenCalled();
  expect(screen.wsOnError).not.toHaveBeenCalled();
});

// The last column is how often the screen hears of it. A clean close tells it nothing, yet the
// socket counts as dead in all five cases.
test.each([
  ['a connection error', (socket: FakeSocket) => socket.fail(), 1],
  ['an unclean close', (socket: FakeSocket) => socket.end(false), 1],
  ['a refusal', (socket: FakeSocket) => socket.refuse(), 1],
  ['a frame that is no JSON', (socket: FakeSocket) => socket.tell('<html>'), 1],
  ['a clean close', (socket: FakeSocket) => socket.end(true), 0],
])('%s ends the socket', (_what, happens, told) => {
  service.connectSocket(asks('dashboardData'), 'livetrack');
  happens(FakeSocket.last.open());
  expect(screen.wsOnError).toHaveBeenCalledTimes(told);
  expect(service.isAlive('livetrack')).toBe(false);
});

test('a long frame is read to its end before the next ones', async () => {
  service.connectSocket(asks('dashboardData'), 'livetrack');
  const liveDatas = Object.fromEntries(Array.from({ length: 3 }, (_, i) => [`V${i}`, { vin: `V${i}` }]));
  const text = JSON.stringify({ liveDatas });
  const socket = FakeSocket.last.open();
  const pieces = cutJson(text, 30, 2);
  // The earlier pieces arrive wrapped as `['piece', …]`; the last comes the way of an ordinary
  // frame and completes the text.
  const last = pieces.pop()!;
  for (const piece of pieces) socket.onmessage?.({ data: ['piece', piece] });
  socket.tell(last);
  // This short frame arrives while the long one is still being read. Without the queue in the
  // service it could overtake it, and the screen would see the two in the wrong order.
  socket.tell({ alerts: [] });
  await vi.waitFor(() => expect(screen.wsResponse).toHaveBeenCalledTimes(2));
  expect(screen.wsResponse.mock.calls.flat()).toEqual([{ liveDatas }, { alerts: [] }]);
});

test('without its worker, as after an update of the app, the socket lives in the page', () => {
  const socket = { send: vi.fn(), close: vi.fn() } as unknown as WebSocket;
  // A plain function, because an arrow function cannot be called with `new`. As it returns an
  // object, `new WebSocket()` yields this very mock.
  vi.stubGlobal('WebSocket', function () {
    return socket;
  });
  service.connectSocket(asks('dashboardData'), 'livetrack');
  // The worker fails before anything was sent, so the first request is still queued and goes out
  // once, when the page's own socket opens.
  FakeSocket.last.onerror?.();
  socket.onopen?.(new Event('open'));
  expect(socket.send).toHaveBeenCalledExactlyOnceWith(JSON.stringify(asks('dashboardData')));
  socket.onmessage?.(new MessageEvent('message', { data: '{"alerts":[]}' }));
  expect(screen.wsResponse).toHaveBeenCalledExactlyOnceWith({ alerts: [] });
  service.disConnectSocket();
  expect(socket.close).toHaveBeenCalledOnce();
});

test('an error in the consumer does not end the live data', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  service.connectSocket(asks('dashboardData'), 'livetrack');
  // Throws for the first frame only. The service catches and logs it, so the second frame still
  // finds a socket and a consumer.
  screen.wsResponse.mockImplementationOnce(() => {
    throw new Error('odd record');
  });
  FakeSocket.last.open().tell({ alerts: null });
  FakeSocket.last.tell({ alerts: [] });
  expect(screen.wsResponse).toHaveBeenLastCalledWith({ alerts: [] });
  expect(log).toHaveBeenCalledOnce();
});

test('only the screen that has registered last gets the replies', () => {
  const next = { wsResponse: vi.fn(), wsOnError: vi.fn() };
  service.connectSocket(asks('dashboardData'), 'livetrack');
  // The consumer is looked up when a frame arrives, not when the socket is made, so registering
  // after connecting is enough.
  service.setProductService(next);
  FakeSocket.last.open().tell({ alerts: [] });
  expect(screen.wsResponse).not.toHaveBeenCalled();
  expect(next.wsResponse).toHaveBeenCalledOnce();
});
