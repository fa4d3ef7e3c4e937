import type { OpenDocument } from '../../bridge/mcp-operations.ts';
import { isSameDocument } from '../catalogue/open-document.ts';
import type { Caller } from './caller.ts';
import type { ToolResult } from './tool-result.ts';

interface View {
  readonly open: OpenDocument;
  /** When the client was told. */
  readonly since: number;
  /** Calls, as text, that were refused to tell it. */
  readonly refused: Set<string>;
  /** The client has opened it itself, or goes on with it: whatever it calls is meant for it. */
  isWanted: boolean;
}

// Models write several calls at once, which many clients then send one after another: what comes
// sooner after some news was written before it.
const reactionMs = 500;

// Many more than change while a call waits for its turn.
const keptViews = 20;

/** Remembers what each client knows to be open in the editor. */
export class ClientViews {
  readonly #views = new Map<string, readonly View[]>();
  /** A client that connects anew may be one that was there before. */
  #latest?: OpenDocument;

  /** What the client takes for open as it makes the call. A call made once more is meant as it is. */
  knownTo({ sender, askedAt }: Caller, call: object): OpenDocument | undefined {
    const views = this.#viewsOf(sender);
    const last = views.at(-1);
    if (last && last.since <= askedAt && last.refused.has(JSON.stringify(call))) {
      last.isWanted = true;
    }
    return views.findLast(({ isWanted, since }) => isWanted || since + reactionMs <= askedAt)?.open;
  }

  /** What the client has heard of last, even if it can't have reacted yet. */
  lastTold({ sender }: Caller): OpenDocument | undefined {
    return this.#viewsOf(sender).at(-1)?.open;
  }

  /** The client is about to read the answer to its call. */
  learn({ sender }: Caller, { ok, told, opened }: ToolResult, call: object): void {
    const view = told && this.#add(sender, told, false);
    if (!ok) view?.refused.add(JSON.stringify(call));
    if (opened) this.#add(sender, opened, true);
  }

  #add(sender: string, open: OpenDocument, isWanted: boolean): View {
    const views = this.#viewsOf(sender);
    const last = views.at(-1);
    if (last && isSameDocument(last.open, open)) {
      last.isWanted ||= isWanted;
      return last;
    }
    // The first is no news to anybody.
    const view = newView(open, last && performance.now(), isWanted);
    this.#views.set(sender, [...views, view].slice(-keptViews));
    this.#latest = open;
    return view;
  }

  #viewsOf(sender: string): readonly View[] {
    const views = this.#views.get(sender) ?? (this.#latest ? [newView(this.#latest)] : []);
    this.#views.set(sender, views);
    return views;
  }
}

const newView = (open: OpenDocument, since = -Infinity, isWanted = false): View => ({
  open,
  since,
  isWanted,
  refused: new Set(),
});
