import { errorText } from '../../base/error-text.ts';
import type { HostEvents, HostHandlers } from '../../bridge/api.ts';
import type { HostMessage, PageMessage } from '../../bridge/messages.ts';
import type { AppLogWriter } from '../log/push-log.ts';

/** A page that is connected to the host. */
export interface ConnectedPage {
  send(message: HostMessage): void;
}

/** What a page wants of the host. */
export type PageCall = Exclude<PageMessage, { readonly kind: 'pong' }>;

type Handler = (...args: unknown[]) => unknown;

/** Answers the page's calls and tells it what happens in the host. */
export class HostBridge {
  readonly #appLog: AppLogWriter;
  readonly #handlers = new Map<string, Handler>();
  readonly #onPageGone: (() => void)[] = [];
  #page?: ConnectedPage;

  constructor(appLog: AppLogWriter) {
    this.#appLog = appLog;
  }

  register(handlers: HostHandlers): void {
    for (const [name, handler] of Object.entries(handlers)) {
      this.#handlers.set(name, handler as Handler);
    }
  }

  get hasPage(): boolean {
    return this.#page !== undefined;
  }

  /** Events reach the page that connected last. Without one they are dropped. */
  emit<Name extends keyof HostEvents>(name: Name, ...payload: HostEvents[Name]): void {
    this.#page?.send({ kind: 'event', name, payload });
  }

  onPageGone(listener: () => void): void {
    this.#onPageGone.push(listener);
  }

  connect(page: ConnectedPage): void {
    if (this.#page) this.disconnect(this.#page);
    this.#page = page;
  }

  disconnect(page: ConnectedPage): void {
    if (this.#page !== page) return;
    this.#page = undefined;
    for (const listener of this.#onPageGone) listener();
  }

  /** The answer goes to the page that asked, even when another one has come since. */
  async receive(call: PageCall, page: ConnectedPage): Promise<void> {
    const { name, args } = call;
    try {
      const handler = this.#handlers.get(name) ?? notAvailable(name);
      const answer = await handler(...args);
      if (call.kind === 'request') page.send({ kind: 'answer', id: call.id, answer });
    } catch (error) {
      this.#appLog.write({
        level: 'error',
        source: 'app',
        proc: 'main',
        message: `${name} failed: ${errorText(error)}`,
        stack: error instanceof Error ? error.stack : undefined,
      });
      if (call.kind === 'request') {
        page.send({ kind: 'failure', id: call.id, message: errorText(error) });
      }
    }
  }
}

const notAvailable = (name: string) => () => ({ success: false, error: `not available: ${name}` });
