import type { IncomingMessage } from 'node:http';
import { newId } from '../../base/ids.ts';

export interface Refusal {
  readonly status: 400 | 403 | 421;
  readonly reason: string;
}

/**
 * Decides who may talk to the host. Every program on this machine can reach the server, and so can
 * every web page in the user's browser.
 */
export class Admission {
  readonly #host: string;
  readonly #cookie: string;
  readonly #tickets = new Set<string>();

  constructor(port: number) {
    this.#host = `127.0.0.1:${port}`;
    // All servers on this address share their cookies, whatever their port.
    this.#cookie = `tarnwick-${port}=${newId()}`;
  }

  /** Opens the page once. What opened it gets the cookie and may come again. */
  newTicket(): string {
    const ticket = newId();
    this.#tickets.add(ticket);
    return ticket;
  }

  /** Takes the ticket away, and gives the header with the cookie for it. */
  redeem(ticket: string): string | undefined {
    return this.#tickets.delete(ticket)
      ? `${this.#cookie}; Path=/; HttpOnly; SameSite=Strict`
      : undefined;
  }

  /** A name that someone else's server points to this machine is not ours. */
  refuseHost({ headers }: IncomingMessage): Refusal | undefined {
    return headers.host === this.#host
      ? undefined
      : { status: 421, reason: 'This server answers to 127.0.0.1 only.' };
  }

  refuseStranger({ headers }: IncomingMessage): Refusal | undefined {
    return headers.cookie?.split('; ').includes(this.#cookie)
      ? undefined
      : {
          status: 403,
          reason: 'Open the address that Tarnwick gave out at its start. It works once.',
        };
  }

  /** For connections, which the browser lets any web page open. */
  refuseOrigin({ headers }: IncomingMessage): Refusal | undefined {
    return headers.origin === `http://${this.#host}`
      ? undefined
      : { status: 403, reason: 'Only the page of this server may connect.' };
  }
}
