import type { OpenDocument } from '../../bridge/mcp-operations.ts';
import { isSameDocument } from '../catalogue/open-document.ts';
import type { Caller } from './caller.ts';
import type { ToolResult } from './tool-result.ts';

/** What a client takes for open in the editor. */
interface Belief {
  /** The last is what it was told last. Before that are others while it may not have read so. */
  readonly open: readonly OpenDocument[];
  /** When calls, as text, were refused to tell it the last. */
  readonly refused: ReadonlyMap<string, number>;
  /** Another client's: this one has had no answer yet. */
  readonly isBorrowed?: boolean;
}

/**
 * Remembers what each client may take for open. Models write several calls at once, and many
 * clients ask the user before each: neither the time nor a reading call shows that some news was
 * read. It was when the client opens something, or makes a call once more that was refused.
 */
export class ClientViews {
  readonly #beliefs = new Map<string, Belief>();
  /** A client that connects anew may be one that was there before. */
  #latest?: OpenDocument;

  /** Where the client may mean its call to work. */
  meantBy({ sender, askedAt }: Caller, call: object): readonly OpenDocument[] {
    const { open, refused } = this.#beliefOf(sender);
    const isRepeated = (refused.get(JSON.stringify(call)) ?? Infinity) <= askedAt;
    if (isRepeated) this.#beliefs.set(sender, { open: open.slice(-1), refused: new Map() });
    return this.#beliefOf(sender).open;
  }

  /** The client is about to read the answer to its call. `meant`: what it took for open before. */
  learn(
    { sender }: Caller,
    { ok, told, opened }: ToolResult,
    call: object,
    meant: readonly OpenDocument[],
  ): void {
    const { open, refused, isBorrowed } = this.#beliefOf(sender);
    // While a slow call read what was open, the client may have opened something else.
    const isOutdated = ok && meant !== open;
    const news = opened ?? (isOutdated ? undefined : told);
    if (!news) {
      this.#beliefs.set(sender, { open, refused });
      return;
    }
    this.#latest = news;
    if (opened || (ok && isBorrowed)) {
      this.#beliefs.set(sender, { open: [news], refused: new Map() });
      return;
    }
    const last = open.at(-1);
    const isKnown = last !== undefined && isSameDocument(last, news);
    const refusal = ok ? [] : [[JSON.stringify(call), performance.now()] as const];
    this.#beliefs.set(sender, {
      open: isKnown ? open : [...open.filter((other) => !isSameDocument(other, news)), news],
      refused: new Map([...(isKnown ? refused : []), ...refusal]),
    });
  }

  /** What was open before the last news, as long as the client may not have read them. */
  unreadMove({ sender }: Caller): readonly [OpenDocument, OpenDocument] | undefined {
    const [before, now] = this.#beliefOf(sender).open.slice(-2);
    return before && now && [before, now];
  }

  #beliefOf(sender: string): Belief {
    const belief = this.#beliefs.get(sender) ?? {
      open: this.#latest ? [this.#latest] : [],
      refused: new Map(),
      isBorrowed: true,
    };
    this.#beliefs.set(sender, belief);
    return belief;
  }
}
