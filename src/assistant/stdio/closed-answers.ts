/*
 * Answers a client's requests on behalf of the application while that can't be reached.
 * closedAnswer looks the method up in a table of small functions, which build their results from
 * the tool list and content in the context. Methods outside the table get an error with the reason
 * as its message.
 */
import type { UnknownRecord } from '../../base/is-record.ts';
import { ownValue } from '../../base/own-value.ts';
import { isRequest } from '../http/client-messages.ts';
import {
  describePrompt,
  describeResource,
  type McpContent,
  offeredPrompts,
} from '../mcp-content.ts';
import { buildServerInstructions } from '../server-instructions.ts';

export interface ClosedContext {
  readonly version: string;
  /** What the application offers when it runs. */
  readTools(): readonly UnknownRecord[];
  /**
   * Just the parts needed for listing prompts and resources.
   */
  readonly content: Pick<McpContent, 'prompts' | 'resources'>;
}

const isClosed =
  'Tarnwick is closed, or its AI service is off. Ask the user to open Tarnwick (and to turn the service on with its "AI Design" / "AI设计" button), then retry.';

/**
 * The answer while the application can't be reached. The client learns which tools there are, and
 * can use them as soon as the application runs. Nothing for what needs no answer.
 */
export function closedAnswer(
  message: UnknownRecord,
  context: ClosedContext,
  reason = isClosed,
): UnknownRecord | undefined {
  // Notifications and replies carry no request to answer, so the caller must be ready for
  // undefined.
  if (!isRequest(message)) return undefined;
  const { id, method, params } = message;
  const answer = ownValue(answers, String(method));
  // The client's id is returned in both cases, so it can match the answer to its request. -32000
  // lies in the range that JSON-RPC leaves to servers.
  return answer
    ? { jsonrpc: '2.0', id, result: answer(context, (params ?? {}) as UnknownRecord, reason) }
    : { jsonrpc: '2.0', id, error: { code: -32000, message: reason } };
}

type Answer = (context: ClosedContext, params: UnknownRecord, reason: string) => UnknownRecord;

/**
 * The client's protocolVersion is sent back as it came. A tools/call yields a result marked
 * isError instead of a protocol error, so the reason arrives as ordinary tool output that a model
 * can read and act on.
 */
const answers: Readonly<Record<string, Answer>> = {
  initialize: (context, { protocolVersion }) => ({
    protocolVersion,
    capabilities: { tools: {}, prompts: {}, resources: {} },
    serverInfo: { name: 'tarnwick', version: context.version },
    instructions: buildServerInstructions(toolNames(context)),
  }),
  ping: () => ({}),
  'tools/list': (context) => ({ tools: context.readTools() }),
  'tools/call': (_, __, reason) => ({ content: [{ type: 'text', text: reason }], isError: true }),
  'prompts/list': (context) => ({
    prompts: offeredPrompts(context.content, toolNames(context)).map(describePrompt),
  }),
  'resources/list': ({ content }) => ({ resources: content.resources.map(describeResource) }),
  'resources/templates/list': () => ({ resourceTemplates: [] }),
};

/**
 * Prompts and instructions depend on which tools there are, so both get this same set of names.
 */
const toolNames = (context: ClosedContext) =>
  new Set(context.readTools().map(({ name }) => String(name)));
