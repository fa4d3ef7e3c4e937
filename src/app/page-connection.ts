import { type Api, apiOperations } from '../bridge/api.ts';
import { decodeMessage, encodeMessage } from '../bridge/message-codec.ts';
import { type HostMessage, type PageMessage, replacedPageCode } from '../bridge/messages.ts';
import { PageBridge } from '../bridge/page-bridge.ts';
import { ListSender } from '../bridge/sent-once.ts';
import { type WindowOperations, windowOperations } from '../bridge/window-operations.ts';
import { keepStorage, restoreStorage } from './kept-storage.ts';

declare global {
  /** Every service of the host. */
  var api: Api;
  /** What the window itself needs from the host. */
  var hostWindow: WindowOperations;
}

/** The page's first step: what is made later finds the host, and the storage as it was left. */
export function connectToHost(): void {
  const socket = new WebSocket(`ws://${location.host}${location.pathname}`);
  socket.binaryType = 'arraybuffer';
  const isConnected = () => socket.readyState === WebSocket.OPEN;
  const lists = new ListSender();
  const send = (message: PageMessage) =>
    lists.send(message, (packed) => socket.send(encodeMessage(packed)));
  const early: PageMessage[] = [];
  const bridge = new PageBridge((message) => {
    if (isConnected()) send(message);
    else if (socket.readyState === WebSocket.CONNECTING) early.push(message);
    // Nobody waits for an answer to the other kinds.
    else if (message.kind === 'request') throw new Error('host disconnected');
  });
  socket.onmessage = ({ data }: MessageEvent<ArrayBuffer>) =>
    bridge.receive(decodeMessage(new Uint8Array(data)) as HostMessage);
  socket.onclose = ({ code }) => {
    bridge.disconnect();
    const payload = [code === replacedPageCode ? 'replaced' : 'hostLost'];
    bridge.receive({ kind: 'event', name: 'onHostLost', payload });
  };
  socket.onopen = () => early.forEach(send);

  const services = publishApi(bridge);
  const windowServices = bridge.publish(windowOperations);
  restoreStorage();
  keepStorage(windowServices);
  globalThis.api = { ...services, onCloseRequested: refuseToClose(services, isConnected) };
  globalThis.hostWindow = windowServices;
}

export function publishApi(bridge: PageBridge): Api {
  const api = bridge.publish(apiOperations);
  return {
    ...api,
    exampleList: (filter = {}) => api.exampleList(filter),
    deviceTemplateList: (filter = {}) => api.deviceTemplateList(filter),
  };
}

/**
 * As long as somebody listens for close requests, the window stays until he has decided. An editor
 * that failed to start or has crashed listens no more, and its window just closes.
 */
function refuseToClose(api: Api, isConnected: () => boolean): Api['onCloseRequested'] {
  const deciders = new Set<symbol>();
  addEventListener('beforeunload', (event) => {
    if (deciders.size > 0 && isConnected()) event.preventDefault();
  });
  return (listener) => {
    const decider = Symbol();
    deciders.add(decider);
    const unsubscribe = api.onCloseRequested(listener);
    return () => {
      deciders.delete(decider);
      unsubscribe();
    };
  };
}
