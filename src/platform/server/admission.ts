import type { IncomingMessage } from 'node:http';
import { newId } from '../../base/ids.ts';

export interface Refusal {
  readonly status: 400 | 403 | 421;
  readonly reason: string;
}

export const stranger: Refusal = {
  status: 403,
  reason: 'Open the address that Tarnwick gave out at its start. It works once.',
};

/**
 * Decides who may talk to the host. Every program on this machine can reach the server, and so can
 * every web page in the user's browser.
 */
export class Admission {
  /** Where the editor page lies. Only who has had a ticket knows it. */
  readonly pagePath = `/${newId()}/`;
  readonly #host: string;
  readonly #cookie = `tarnwick=${newId()}`;
  readonly #tickets = new Set<string>();

  constructor(port: number) {
    this.#host = `127.0.0.1:${port}`;
  }

  /** Leads to the page once. What came with it gets the cookie and may come again. */
  newTicket(): string {
    const ticket = newId();
    this.#tickets.add(ticket);
    return ticket;
  }

  /** Takes the ticket away, and gives the header with the cookie for it. */
  redeem(ticket: string): string | undefined {
    // A browser shows its cookies to all servers on this address, whatever their port, but not on
    // other paths. `Strict` would keep this one from a page that was opened through a link.
    return this.#tickets.delete(ticket)
      ? `${this.#cookie}; Path=${this.pagePath}; HttpOnly; SameSite=Lax`
      : undefined;
  }

  /** A name that someone else's server points to this machine is not ours. */
  refuseHost({ headers }: IncomingMessage): Refusal | undefined {
    return headers.host === this.#host
      ? undefined
      : { status: 421, reason: 'This server answers to 127.0.0.1 only.' };
  }

  refuseStranger({ headers }: IncomingMessage): Refusal | undefined {
    return headers.cookie?.split('; ').includes(this.#cookie) ? undefined : stranger;
  }

  /** For connections, which the browser lets any web page open. */
  refuseOrigin({ headers }: IncomingMessage): Refusal | undefined {
    return headers.origin === `http://${this.#host}`
      ? undefined
      : { status: 403, reason: 'Only the page of this server may connect.' };
  }
}
