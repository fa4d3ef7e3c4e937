import type { WebSocket } from 'ws';
import type { PageMessage } from '../../bridge/messages.ts';
import type { ConnectedPage, HostBridge } from './host-bridge.ts';
import { decodeMessage, encodeMessage } from './message-codec.ts';
import { PagePulse } from './page-pulse.ts';

/** Ties the page at the other end of a socket to the host until the socket closes. */
export function connectPage(
  socket: WebSocket,
  bridge: HostBridge,
  onHanging: (hanging: boolean) => void,
): void {
  const page: ConnectedPage = { send: (message) => socket.send(encodeMessage(message)) };
  const pulse = new PagePulse((id) => page.send({ kind: 'ping', id }), onHanging);
  bridge.connect(page);

  socket.on('message', (data) => {
    const message = decodeMessage(data as Buffer) as PageMessage;
    if (message.kind === 'pong') pulse.answered();
    else void bridge.receive(message, page);
  });
  socket.on('close', () => {
    pulse.stop();
    bridge.disconnect(page);
  });
  // Every error also closes the socket.
  socket.on('error', () => {});
}
