import { isRecord, type UnknownRecord } from '../../base/is-record.ts';

// What clients send besides their requests.

/** The answers to questions of ours, or nothing when the body holds anything else. */
export function clientAnswers(body: unknown): readonly UnknownRecord[] | undefined {
  const messages = [body].flat();
  const isAnswers = messages.length > 0 && messages.every(isAnswer);
  return isAnswers ? (messages as UnknownRecord[]) : undefined;
}

const isAnswer = (message: unknown) =>
  isRecord(message) &&
  'id' in message &&
  ('result' in message || 'error' in message) &&
  !('method' in message);

export function isRequest(message: unknown): boolean {
  return isRecord(message) && 'method' in message && 'id' in message;
}

/** Sent by a client that speaks for another one, which can show forms. */
export const formsHeader = 'tarnwick-forms';

/** Whether the client can show forms, when it introduces itself with this message. */
export function declaresForms(body: unknown): boolean | undefined {
  if (!isRecord(body) || body.method !== 'initialize') return undefined;
  const capabilities = isRecord(body.params) ? body.params.capabilities : undefined;
  return isRecord(capabilities) && 'elicitation' in capabilities;
}

/** The id of the request that the client has given up with this message. */
export function cancelledRequest(body: unknown): unknown {
  const isCancelling = isRecord(body) && body.method === 'notifications/cancelled';
  return isCancelling && isRecord(body.params) ? body.params.requestId : undefined;
}
