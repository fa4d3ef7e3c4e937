import { once } from 'node:events';
import { readFile, writeFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { Admission, type Refusal, stranger } from './admission.ts';
import { sendFile, sendPage } from './static-files.ts';

export interface PageServerOptions {
  /** The built editor page. */
  readonly pageDir: string;
  /** What the page kept in its browser. It comes with the page, which needn't wait for it then. */
  pageStorage(): Promise<Readonly<Record<string, string>>>;
  /** Small pages without a secret, which need no ticket. */
  readonly splashDir: string;
  /** Keeps the port, so that the browser finds its cache again next time. Absent: a new port. */
  readonly portFile?: string;
}

/** The arguments of Node's own event for a connection that wants to become a WebSocket. */
export type Upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => void;

export interface PageServer {
  readonly port: number;
  readonly splashAddress: string;
  /** Opens the editor page, and works once. */
  newPageAddress(): string;
  /** Passes connections of the page on. Those of anybody else are refused. */
  onUpgrade(upgrade: Upgrade): void;
}

/** Serves the editor page and its connection to the host, to nobody but the page's own window. */
export async function startPageServer(options: PageServerOptions): Promise<PageServer> {
  const server = createServer();
  const { portFile } = options;
  const port = await listen(server, portFile ? await lastPort(portFile) : anyPort);
  // On a full disk the next start has a new port, and no cache.
  if (portFile) await writeFile(portFile, String(port)).catch(() => {});
  const admission = new Admission(port);
  server.on('request', (request, response) => {
    response.setHeaders(securityHeaders);
    const refusal = admission.refuseHost(request);
    if (refusal) refuse(response, refusal);
    else void answer(request, response, admission, options);
  });

  const origin = `http://127.0.0.1:${port}`;
  return {
    port,
    splashAddress: `${origin}/splash/`,
    newPageAddress: () => `${origin}/?ticket=${admission.newTicket()}`,
    onUpgrade(upgrade) {
      server.on('upgrade', (request, socket, head) => {
        const refusal =
          admission.refuseHost(request) ??
          admission.refuseOrigin(request) ??
          admission.refuseStranger(request);
        if (refusal) refuseConnection(socket, refusal);
        else upgrade(request, socket, head);
      });
    },
  };
}

const lastPort = async (file: string): Promise<number> =>
  Number(await readFile(file, 'utf8').catch(() => anyPort)) || anyPort;

const anyPort = 0;

async function listen(server: Server, port: number): Promise<number> {
  try {
    server.listen(port, '127.0.0.1');
    await once(server, 'listening');
    return (server.address() as AddressInfo).port;
  } catch (error) {
    if (port === anyPort) throw error;
    return listen(server, anyPort);
  }
}

async function answer(
  request: IncomingMessage,
  response: ServerResponse,
  admission: Admission,
  { pageDir, pageStorage, splashDir }: PageServerOptions,
): Promise<void> {
  const address = `http://127.0.0.1${request.url}`;
  if (!URL.canParse(address)) return refuse(response, { status: 400, reason: 'No address.' });
  const { pathname, searchParams } = new URL(address);
  if (pathname.startsWith(splashPath)) {
    return sendFile(response, splashDir, pathname.slice(splashPath.length) || 'index.html');
  }
  if (pathname === '/favicon.ico') return sendFile(response, splashDir, 'icon.svg');
  if (pathname === '/') {
    const cookie = admission.redeem(searchParams.get('ticket') ?? '');
    if (!cookie) return refuse(response, stranger);
    response.writeHead(303, { Location: admission.pagePath, 'Set-Cookie': cookie }).end();
    return;
  }
  // The files of the page are the same for everybody. What the user has kept is not.
  if (pathname !== admission.pagePath) return sendFile(response, pageDir, pathname.slice(1));
  const refusal = admission.refuseStranger(request);
  if (refusal) refuse(response, refusal);
  else await sendPage(response, pageDir, await pageStorage());
}

const splashPath = '/splash/';

const securityHeaders = new Map([
  [
    'Content-Security-Policy',
    [
      "default-src 'self'",
      "style-src 'self' 'unsafe-inline'",
      "img-src 'self' data: blob:",
      "font-src 'self' data:",
      "object-src 'none'",
      "base-uri 'none'",
      "frame-ancestors 'none'",
    ].join('; '),
  ],
  ['Referrer-Policy', 'no-referrer'],
  ['X-Content-Type-Options', 'nosniff'],
]);

function refuse(response: ServerResponse, { status, reason }: Refusal): void {
  response.writeHead(status, { 'Content-Type': 'text/plain; charset=utf-8' }).end(reason);
}

function refuseConnection(socket: Duplex, { status, reason }: Refusal): void {
  // Whoever was refused may not wait to hear it.
  socket.on('error', () => {});
  socket.end(`HTTP/1.1 ${status} Refused\r\nConnection: close\r\n\r\n${reason}`);
}
