import { once } from 'node:events';
import { mkdir } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Server as McpServer } from '@modelcontextprotocol/sdk/server/index.js';
import { StreamableHTTPServerTransport } from '@modelcontextprotocol/sdk/server/streamableHttp.js';
import type { Transport } from '@modelcontextprotocol/sdk/shared/transport.js';
import { newId } from '../../base/ids.ts';
import { isRecord } from '../../base/is-record.ts';
import { listenAt, privateAddress } from '../../platform/server/private-address.ts';
import type { Caller } from '../calls/caller.ts';
import { within } from '../within.ts';
import {
  cancelledRequest,
  clientAnswers,
  declaresForms,
  formsHeader,
  isRequest,
} from './client-messages.ts';
import { ClientQuestions } from './client-questions.ts';
import { readBody } from './read-body.ts';
import { type HttpRefusal, refuseRequest } from './request-gates.ts';

export interface McpHttpHostOptions {
  readonly port: number;
  /** Asked for each request, so that a new token holds at once. */
  getToken(): string;
  /** The launcher comes in there. Nobody else can, so it needs no token. */
  readonly launcherFolder: string;
  createServer(client: McpClient): McpServer;
  onError?(error: unknown): void;
  readonly maxBodyBytes?: number;
  readonly maxConcurrent?: number;
}

/** Whom a server works for. */
export interface McpClient extends Caller {
  /** Absent when the client can't show forms. */
  readonly questions?: ClientQuestions;
}

interface OpenRequest extends Pick<Caller, 'sender' | 'askedAt'> {
  readonly id: unknown;
  readonly stop: AbortController;
  hasPlace: boolean;
}

// A client that gives up a call begins its next one before the first has left its place.
const placeWaitMs = 2000;
const placePollMs = 5;

const sessionHeader = 'mcp-session-id';

// Nobody on the network gets in.
const address = '127.0.0.1';

// Calls that end because the server stops still get their answer.
const lastAnswersMs = 300;

/** Lets AI clients in, and gives each of their requests a server of its own. */
export class McpHttpHost {
  readonly #options: McpHttpHostOptions;
  readonly #questions = new ClientQuestions();
  /** By user agent: whether the client can show forms. */
  readonly #showsForms = new Map<string, boolean>();
  readonly #open = new Set<OpenRequest>();
  /** The first has the port, the second waits for the launcher. */
  readonly #servers: Server[] = [];

  constructor(options: McpHttpHostOptions) {
    this.#options = options;
  }

  /** None while it is stopped. */
  get port(): number | undefined {
    return (this.#servers[0]?.address() as AddressInfo | null | undefined)?.port;
  }

  async start(): Promise<number> {
    const { port, getToken, onError } = this.#options;
    const server = createServer((request, response) => {
      const refusal = refuseRequest(request, { port: this.port ?? 0, token: getToken() });
      if (refusal) sendRefusal(response, refusal);
      else void this.#answer(request, response);
    });
    server.listen(port, address);
    await once(server, 'listening');
    this.#servers.push(server);
    // Without it, clients still come in through the port.
    await this.#awaitLauncher().catch((error) => onError?.(error));
    return (server.address() as AddressInfo).port;
  }

  async #awaitLauncher(): Promise<void> {
    const { launcherFolder } = this.#options;
    await mkdir(launcherFolder, { recursive: true, mode: 0o700 });
    const server = createServer((request, response) => void this.#answer(request, response));
    await listenAt(privateAddress(launcherFolder), server);
    this.#servers.push(server);
  }

  async stop(): Promise<void> {
    await Promise.all(this.#servers.splice(0).map(closeServer));
  }

  async #answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    try {
      const refusal = await this.#handle(request, response);
      if (refusal) sendRefusal(response, refusal);
    } catch (error) {
      this.#options.onError?.(error);
      if (response.headersSent) response.end();
      else sendRefusal(response, { status: 500, reason: 'internal error' });
    }
  }

  async #handle(
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<HttpRefusal | undefined> {
    const { maxBodyBytes = 1024 * 1024 } = this.#options;
    const body = await readBody(request, maxBodyBytes).catch(() => undefined);
    if (!body) return { status: 400, reason: 'invalid body' };
    if (body === 'too-large') return tooLarge;

    const answers = clientAnswers(body.json);
    if (answers) {
      for (const answer of answers) this.#questions.takeAnswer(answer);
      response.writeHead(202).end();
      return undefined;
    }
    const open = this.#admit(body.json, request, response);
    // What waits for an answer of the client would wait for ever if its answer found no place.
    if ([body.json].flat().some(isRequest) && !(await this.#takePlace(open))) {
      return { status: 429, reason: 'too many concurrent requests' };
    }
    await this.#serve(body.json, open, request, response);
    return undefined;
  }

  /** From now on the client can give the request up. */
  #admit(body: unknown, request: IncomingMessage, response: ServerResponse): OpenRequest {
    const sender = senderOf(request);
    this.#cancel(sender, cancelledRequest(body));
    const stop = new AbortController();
    const id = isRecord(body) ? body.id : undefined;
    const askedAt = performance.now();
    const open: OpenRequest = { sender, askedAt, id, stop, hasPlace: false };
    this.#open.add(open);
    response.once('close', () => {
      this.#open.delete(open);
      stop.abort();
    });
    return open;
  }

  /** False when none becomes free. */
  async #takePlace(request: OpenRequest): Promise<boolean> {
    const { maxConcurrent = 8 } = this.#options;
    const deadline = performance.now() + placeWaitMs;
    while ([...this.#open].filter(({ hasPlace }) => hasPlace).length >= maxConcurrent) {
      if (performance.now() >= deadline) return false;
      await sleep(placePollMs);
    }
    request.hasPlace = true;
    return true;
  }

  async #serve(
    body: unknown,
    { sender, askedAt, stop }: OpenRequest,
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<void> {
    const { 'user-agent': agent = '' } = request.headers;
    const declared = declaresForms(body);
    const showsForms = formsHeader in request.headers || declared;
    if (showsForms !== undefined) this.#showsForms.set(agent, showsForms);
    // Nothing is kept for a session: it only tells clients with the same name apart.
    if (declared !== undefined) response.setHeader(sessionHeader, newId());

    const server = this.#options.createServer({
      sender,
      askedAt,
      signal: stop.signal,
      questions: this.#showsForms.get(agent) ? this.#questions : undefined,
    });
    const transport = new StreamableHTTPServerTransport();
    response.once('close', () => void server.close().catch(() => {}));
    await server.connect(transport as Transport);
    await transport.handleRequest(request, response, body);
  }

  /**
   * A client tells with a request of its own that it has given up another. Clients count their
   * requests alike, so only one that nobody else can mean is stopped.
   */
  #cancel(sender: string, id: unknown): void {
    if (id === undefined) return;
    const meant = [...this.#open].filter((open) => open.sender === sender && open.id === id);
    if (meant.length === 1) meant[0]?.stop.abort();
  }
}

async function closeServer(server: Server): Promise<void> {
  const closed = new Promise((resolve) => server.close(resolve));
  server.closeIdleConnections();
  await within(lastAnswersMs, closed);
  server.closeAllConnections();
  await closed;
}

const senderOf = ({ headers }: IncomingMessage) =>
  `${headers['user-agent']} ${headers[sessionHeader]}`;

const tooLarge: HttpRefusal = {
  status: 413,
  reason: 'request body too large',
  // The rest of the body is still on its way.
  headers: { Connection: 'close' },
};

function sendRefusal(response: ServerResponse, { status, reason, headers }: HttpRefusal): void {
  response.writeHead(status, { 'Content-Type': 'application/json', ...headers });
  response.end(JSON.stringify({ error: reason }));
}
