import type { Transport } from '@modelcontextprotocol/sdk/shared/transport.js';
import type { RequestId } from '@modelcontextprotocol/sdk/types.js';
import { newId } from '../../base/ids.ts';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { within } from '../within.ts';

export interface ClientQuestion {
  readonly method: string;
  readonly params: UnknownRecord;
}

/** Asks the client of an open call. Gives nothing when no proper answer comes. */
export type AskClient = (question: ClientQuestion) => Promise<UnknownRecord | undefined>;

const maxAnswerMs = 10 * 60_000;

/**
 * What clients have been asked. The answer comes with a request of its own, so the ids of the
 * questions differ over all connections.
 */
export class ClientQuestions {
  readonly #open = new Map<unknown, (answer: UnknownRecord) => void>();

  /** The question travels back with the answer to the call that needs it. */
  async ask(
    transport: Transport,
    relatedRequestId: RequestId,
    { method, params }: ClientQuestion,
    signal: AbortSignal,
  ): Promise<UnknownRecord | undefined> {
    const id = newId();
    const answer = new Promise<UnknownRecord>((resolve) => {
      this.#open.set(id, resolve);
      signal.addEventListener('abort', () => resolve({}));
    });
    try {
      await transport.send({ jsonrpc: '2.0', id, method, params }, { relatedRequestId });
      const result = (await within(maxAnswerMs, answer))?.result;
      return isRecord(result) ? result : undefined;
    } catch {
      return undefined;
    } finally {
      this.#open.delete(id);
    }
  }

  takeAnswer(answer: UnknownRecord): void {
    this.#open.get(answer.id)?.(answer);
  }
}
