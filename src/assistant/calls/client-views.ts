import type { OpenDocument } from '../../bridge/mcp-operations.ts';
import { isSameDocument, isSameProject } from '../catalogue/open-document.ts';
import type { ToolSpec } from '../catalogue/tool-spec.ts';
import type { Caller } from './caller.ts';
import type { ToolResult } from './tool-result.ts';

/** What a client takes for open in the editor. */
interface Belief {
  /** The last is what it was told last. Before that are others while it may not have read so. */
  readonly open: readonly OpenDocument[];
  /** Whoever means what a refusal told makes the same call again. */
  readonly refusals: readonly Refusal[];
  /** Another client's: this one has had no answer yet. */
  readonly isBorrowed?: boolean;
}

interface Refusal {
  /** As text. */
  readonly call: string;
  readonly at: number;
  readonly told: OpenDocument;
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
  meantBy(
    { sender, askedAt }: Caller,
    call: object,
    { worksIn }: Pick<ToolSpec, 'worksIn'>,
  ): readonly OpenDocument[] {
    const text = JSON.stringify(call);
    const { open, refusals } = this.#beliefOf(sender);
    const refusal = refusals.findLast(({ call, at }) => call === text && at <= askedAt);
    if (refusal) {
      const { told } = refusal;
      // Whoever goes on in a project may still mean the screen of it that was open before.
      const others = worksIn === 'project' ? open.filter((each) => isSameProject(each, told)) : [];
      this.#believe(sender, ...withNews(others, told));
    }
    return this.#beliefOf(sender).open;
  }

  /** The client is about to read the answer to its call. `meant`: what it took for open before. */
  learn(
    { sender }: Caller,
    { ok, told, opened }: ToolResult,
    call: object,
    meant: readonly OpenDocument[],
  ): void {
    const { open, refusals, isBorrowed } = this.#beliefOf(sender);
    // While a slow call read what was open, the client may have opened something else.
    const isOutdated = ok && meant !== open;
    const news = opened ?? (isOutdated ? undefined : told);
    if (news) this.#latest = news;
    if (!news) this.#beliefs.set(sender, { open, refusals });
    else if (opened || (ok && isBorrowed)) this.#believe(sender, news);
    else {
      const alike = refusals.filter((refusal) => isSameDocument(refusal.told, news));
      const refusal = { call: JSON.stringify(call), at: performance.now(), told: news };
      this.#beliefs.set(
        sender,
        ok
          ? { open: withNews(open, news), refusals: alike }
          : { open, refusals: [...alike, refusal] },
      );
    }
  }

  /** What was open before the last news, as long as the client may not have read them. */
  unreadMove({ sender }: Caller): readonly [OpenDocument, OpenDocument] | undefined {
    const [before, now] = this.#beliefOf(sender).open.slice(-2);
    return before && now && [before, now];
  }

  #believe(sender: string, ...open: readonly OpenDocument[]): void {
    this.#beliefs.set(sender, { open, refusals: [] });
  }

  #beliefOf(sender: string): Belief {
    const belief = this.#beliefs.get(sender) ?? {
      open: this.#latest ? [this.#latest] : [],
      refusals: [],
      isBorrowed: true,
    };
    this.#beliefs.set(sender, belief);
    return belief;
  }
}

function withNews(known: readonly OpenDocument[], news: OpenDocument): readonly OpenDocument[] {
  const last = known.at(-1);
  if (last && isSameDocument(last, news)) return known;
  return [...known.filter((document) => !isSameDocument(document, news)), news];
}
