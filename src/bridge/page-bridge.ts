import type { HostMessage, PageMessage } from './messages.ts';
import type { AnyOperations, Kinds, Unsubscribe } from './operation.ts';

type Listener = (...payload: unknown[]) => void;

/** Turns calls into messages and messages into answers and events. */
export class PageBridge {
  readonly #send: (message: PageMessage) => void;
  readonly #waiting = new Map<number, PromiseWithResolvers>();
  readonly #listeners = new Map<string, Set<{ readonly call: Listener }>>();
  #lastId = 0;

  constructor(send: (message: PageMessage) => void) {
    this.#send = send;
  }

  /** One function an operation, by its kind. */
  publish<Operations extends object>(kinds: Kinds<Operations>): Operations {
    const operations = Object.entries(kinds).map(([name, kind]) => [
      name,
      kind === 'request'
        ? (...args: unknown[]) => this.#request(name, args)
        : kind === 'notice'
          ? (...args: unknown[]) => this.#send({ kind: 'notice', name, args })
          : (...args: unknown[]) => this.#subscribe(name, args),
    ]);
    return Object.fromEntries(operations) as Operations & AnyOperations;
  }

  receive(message: HostMessage): void {
    switch (message.kind) {
      case 'answer':
        return this.#take(message.id)?.resolve(message.answer);
      case 'failure':
        return this.#take(message.id)?.reject(new Error(message.message));
      case 'event':
        for (const { call } of [...(this.#listeners.get(message.name) ?? [])]) {
          call(...message.payload);
        }
        return;
      case 'ping':
        return this.#send({ kind: 'pong', id: message.id });
    }
  }

  /** The host has gone: nobody will answer what still waits. */
  disconnect(): void {
    for (const waiting of this.#waiting.values()) waiting.reject(new Error('host disconnected'));
    this.#waiting.clear();
  }

  #request(name: string, args: unknown[]): Promise<unknown> {
    const id = ++this.#lastId;
    return new Promise((resolve, reject) => {
      this.#waiting.set(id, { resolve, reject });
      this.#send({ kind: 'request', id, name, args });
    });
  }

  /** `onMenuEvent` names the event first; all others are named like their event. */
  #subscribe(operation: string, args: unknown[]): Unsubscribe {
    const eventName = args.length > 1 ? String(args[0]) : operation;
    const listener = { call: args.at(-1) as Listener };
    const listeners = this.#listeners.get(eventName) ?? new Set();
    this.#listeners.set(eventName, listeners.add(listener));
    return () => void listeners.delete(listener);
  }

  #take(id: number): PromiseWithResolvers | undefined {
    const waiting = this.#waiting.get(id);
    this.#waiting.delete(id);
    return waiting;
  }
}

interface PromiseWithResolvers {
  resolve(answer: unknown): void;
  reject(error: Error): void;
}
