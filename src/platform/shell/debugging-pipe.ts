import { EventEmitter } from 'node:events';
import type { Readable, Writable } from 'node:stream';
import type { CDPSession } from 'playwright-core';

/** Sends a command of the browser's debugging protocol and waits for its answer. */
export type SendCommand = CDPSession['send'];

/** The events of the protocol that are of use here. */
export interface BrowserEvents {
  'Target.targetCreated': [{ targetInfo: { targetId: string; type: string } }];
  'Target.targetDestroyed': [{ targetId: string }];
  'Target.targetCrashed': [{ targetId: string; status: string; errorCode: number }];
  'Page.windowOpen': [{ url: string }];
  'Page.frameRequestedNavigation': [];
  'Page.frameStartedNavigating': [];
  'Page.frameStoppedLoading': [];
  'Page.frameResized': [];
  'Page.javascriptDialogOpening': [{ type: string }];
  'Page.lifecycleEvent': [{ name: string }];
}

interface Message {
  readonly id?: number;
  readonly result?: unknown;
  readonly error?: { readonly message: string };
  readonly method: keyof BrowserEvents;
  readonly params: never;
}

interface Waiting {
  resolve(result: unknown): void;
  reject(error: Error): void;
}

/** Commands, answers and events of a browser, each as JSON that ends with a NUL byte. */
export class DebuggingPipe extends EventEmitter<BrowserEvents> {
  readonly #toBrowser: Writable;
  readonly #waiting = new Map<number, Waiting>();
  #lastId = 0;
  #unfinished = '';
  #hasEnded = false;

  constructor(toBrowser: Writable, fromBrowser: Readable) {
    super();
    this.#toBrowser = toBrowser;
    fromBrowser.setEncoding('utf8').on('data', (text: string) => this.#read(text));
    fromBrowser.on('close', () => this.#end());
    // Writing to a browser that has gone. The other direction notices it, too.
    toBrowser.on('error', () => {});
  }

  /** For the browser itself, or for the page that a session is attached to. */
  commands(sessionId?: string): SendCommand {
    const send = (method: string, params: object = {}) =>
      new Promise((resolve, reject) => {
        if (this.#hasEnded) return reject(browserGone());
        const id = ++this.#lastId;
        this.#waiting.set(id, { resolve, reject });
        this.#toBrowser.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
      });
    return send as SendCommand;
  }

  #read(text: string): void {
    const [rest = '', ...next] = text.split('\0');
    this.#unfinished += rest;
    for (const start of next) {
      this.#receive(JSON.parse(this.#unfinished));
      this.#unfinished = start;
    }
  }

  #receive({ id, result, error, method, params }: Message): void {
    if (id === undefined) return void this.emit(method, params);
    const waiting = this.#waiting.get(id);
    this.#waiting.delete(id);
    if (error) waiting?.reject(new Error(error.message));
    else waiting?.resolve(result);
  }

  #end(): void {
    this.#hasEnded = true;
    for (const { reject } of this.#waiting.values()) reject(browserGone());
    this.#waiting.clear();
  }
}

const browserGone = () => new Error('the browser has gone');
