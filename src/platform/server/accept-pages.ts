import { type WebSocket, WebSocketServer } from 'ws';
import { decodeMessage, encodeMessage } from '../../bridge/message-codec.ts';
import { type PageMessage, replacedPageCode } from '../../bridge/messages.ts';
import { ListReceiver } from '../../bridge/sent-once.ts';
import type { ConnectedPage, HostBridge } from './host-bridge.ts';
import { PagePulse } from './page-pulse.ts';
import type { PageServer } from './page-server.ts';

/** Ties pages to the host, each until its socket closes or another page comes. */
export function acceptPages(
  server: PageServer,
  bridge: HostBridge,
  onHanging: (hanging: boolean) => void,
): void {
  const sockets = new WebSocketServer({
    noServer: true,
    // Compressing frames would cost more time than sending them.
    perMessageDeflate: false,
    // No limit: a message that is too long would end the connection.
    maxPayload: 0,
  });
  let last: WebSocket | undefined;
  server.onUpgrade((...connection) =>
    sockets.handleUpgrade(...connection, (socket) => {
      // Two pages would write over each other's work: to the host, both are the user's only one.
      last?.close(replacedPageCode);
      last = socket;
      connectPage(socket, bridge, onHanging);
    }),
  );
}

function connectPage(
  socket: WebSocket,
  bridge: HostBridge,
  onHanging: (hanging: boolean) => void,
): void {
  const page: ConnectedPage = { send: (message) => socket.send(encodeMessage(message)) };
  const pulse = new PagePulse((id) => page.send({ kind: 'ping', id }), onHanging);
  bridge.connect(page);

  const lists = new ListReceiver();
  socket.on('message', (data) => {
    const message = readMessage(data as Buffer, lists);
    if (!message) return;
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

/**
 * What a page has sent. None for what no page of ours sends: an error here would stop the socket
 * from hearing more.
 */
function readMessage(data: Buffer, lists: ListReceiver): PageMessage | undefined {
  try {
    return lists.unpack(decodeMessage(data) as PageMessage);
  } catch {
    return undefined;
  }
}
