import { createHash, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';

export interface HttpRefusal {
  readonly status: number;
  readonly reason: string;
  readonly headers?: Readonly<Record<string, string>>;
}

export interface Endpoint {
  readonly port: number;
  /** While it is empty, nobody is admitted. */
  readonly token: string;
}

type RequestGate = (request: IncomingMessage, endpoint: Endpoint) => HttpRefusal | undefined;

/**
 * Every program on this machine can reach the server, and so can every web page in the user's
 * browser. A request passes these in order; the first that objects answers.
 */
const requestGates: readonly RequestGate[] = [
  hostGate,
  originGate,
  tokenGate,
  pathGate,
  methodGate,
];

export function refuseRequest(
  request: IncomingMessage,
  endpoint: Endpoint,
): HttpRefusal | undefined {
  for (const gate of requestGates) {
    const refusal = gate(request, endpoint);
    if (refusal) return refusal;
  }
  return undefined;
}

const ownNames = ['127.0.0.1', 'localhost'];

/** A name that someone else's server points to this machine is not ours. */
function hostGate({ headers }: IncomingMessage, { port }: Endpoint): HttpRefusal | undefined {
  return ownNames.some((name) => headers.host === `${name}:${port}`)
    ? undefined
    : { status: 403, reason: 'invalid host' };
}

function originGate({ headers: { origin } }: IncomingMessage): HttpRefusal | undefined {
  const isOwn =
    origin === undefined || (URL.canParse(origin) && ownNames.includes(new URL(origin).hostname));
  return isOwn ? undefined : { status: 403, reason: 'invalid origin' };
}

function tokenGate(
  { headers: { authorization = '' } }: IncomingMessage,
  { token }: Endpoint,
): HttpRefusal | undefined {
  const given = /^Bearer (.+)$/.exec(authorization)?.[1];
  return token && given && isSame(given, token)
    ? undefined
    : { status: 401, reason: 'unauthorized' };
}

/** Takes as long for a token that is nearly right as for any other. */
function isSame(given: string, token: string): boolean {
  const digest = (text: string) => createHash('sha256').update(text).digest();
  return timingSafeEqual(digest(given), digest(token));
}

function pathGate({ url }: IncomingMessage): HttpRefusal | undefined {
  return url === '/mcp' ? undefined : { status: 404, reason: 'not found' };
}

function methodGate({ method }: IncomingMessage): HttpRefusal | undefined {
  return method === 'POST'
    ? undefined
    : { status: 405, reason: 'method not allowed', headers: { Allow: 'POST' } };
}
