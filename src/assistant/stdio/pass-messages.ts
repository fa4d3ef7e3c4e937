import { once, setMaxListeners } from 'node:events';
import { type IncomingMessage, request } from 'node:http';
import type { Readable, Writable } from 'node:stream';
import { text } from 'node:stream/consumers';
import { errorText } from '../../base/error-text.ts';
import { newId } from '../../base/ids.ts';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { ownValue } from '../../base/own-value.ts';
import { declaresForms, formsHeader, isRequest } from '../http/client-messages.ts';
import {
  describePrompt,
  describeResource,
  getPrompt,
  type McpContent,
  offeredPrompts,
  type PromptRequest,
  readResource,
  UnknownContent,
} from '../mcp-content.ts';
import { buildServerInstructions } from '../server-instructions.ts';
import { within } from '../within.ts';

export interface StdioContext extends ClosedContext {
  readonly input: Readable;
  readonly output: Writable;
  /** Where the application listens. Asked for each message, since it may start later. */
  findAddress(): string;
}

// The client has gone. What it asked for last may still be on its way.
const lastAnswersMs = 1000;

/** Speaks with an AI client, and has the running application answer. Ends with the input. */
export async function passMessages(context: StdioContext): Promise<void> {
  const { input, output } = context;
  // The application takes all with this name for one client.
  const headers = { 'User-Agent': `tarnwick-stdio/${newId()}` };
  const leave = new AbortController();
  // Clients ask for many things at once, and show the warning of Node as an error.
  setMaxListeners(0, leave.signal);
  const passing = new Set<Promise<void>>();
  let showsForms = false;
  const write = (message: string) => output.write(`${message}\n`);

  for await (const line of linesOf(input.setEncoding('utf8'))) {
    const message = parse(line);
    if (!message) continue;
    showsForms = declaresForms(message) ?? showsForms;
    const passed = pass(line, message).finally(() => passing.delete(passed));
    passing.add(passed);
  }
  await within(lastAnswersMs, Promise.all(passing));
  leave.abort();

  async function pass(body: string, message: UnknownRecord): Promise<void> {
    const response = await post(body).catch(() => undefined);
    const isRefused = Number(response?.statusCode) >= 400;
    if (response && !isRefused && (await copyAnswers(response, message))) return;
    const refusal = response && isRefused ? await reasonOf(response) : undefined;
    const answer = await closedAnswer(message, context, refusal);
    if (answer) write(JSON.stringify(answer));
  }

  // Without the token: while the application is closed, somebody else may listen there.
  async function post(body: string): Promise<IncomingMessage> {
    const sent = request({
      socketPath: context.findAddress(),
      path: '/mcp',
      method: 'POST',
      // A connection that is kept could end just when it is used again.
      agent: false,
      headers: {
        ...headers,
        ...(showsForms && { [formsHeader]: 'yes' }),
        'Content-Type': 'application/json',
        Accept: 'application/json, text/event-stream',
      },
      signal: leave.signal,
    });
    // What breaks after the response has begun breaks that, too.
    sent.on('error', () => {});
    const [response] = await once(sent.end(body), 'response');
    return response.setEncoding('utf8');
  }

  /** False when the application was closed before it had answered. */
  async function copyAnswers(response: IncomingMessage, { id }: UnknownRecord): Promise<boolean> {
    let isAnswered = false;
    try {
      for await (const answer of messagesOf(response)) {
        write(answer);
        isAnswered ||= parse(answer)?.id === id;
      }
    } catch {
      // The connection broke.
    }
    return isAnswered;
  }
}

function parse(line: string): UnknownRecord | undefined {
  try {
    const message: unknown = JSON.parse(line);
    return isRecord(message) ? message : undefined;
  } catch {
    return undefined;
  }
}

/** The messages in an answer, each as one line. */
async function* messagesOf(response: IncomingMessage): AsyncGenerator<string> {
  const isStream = response.headers['content-type']?.startsWith('text/event-stream');
  if (!isStream) {
    const message = await text(response);
    if (message) yield message;
    return;
  }
  for await (const line of linesOf(response)) {
    if (line.startsWith('data: ')) yield line.slice('data: '.length);
  }
}

/** Only line feeds part messages: Node's own reader knows more, which may stand in texts. */
async function* linesOf(pieces: AsyncIterable<string>): AsyncGenerator<string> {
  let rest = '';
  for await (const piece of pieces) {
    const lines = (rest + piece).split('\n');
    rest = lines.pop() ?? '';
    yield* lines;
  }
  if (rest) yield rest;
}

async function reasonOf(response: IncomingMessage): Promise<string> {
  return `${response.statusCode} ${await text(response).catch(() => '')}`.trim();
}

interface ClosedContext {
  readonly version: string;
  /** What the application offers when it runs. */
  readTools(): readonly UnknownRecord[];
  readonly content: McpContent;
}

const isClosed =
  'Tarnwick is closed, or its AI service is off. Ask the user to open Tarnwick (and to turn the service on with its "AI Design" / "AI设计" button), then retry.';

/**
 * The answer while the application can't be reached. The client learns which tools there are, and
 * can use them as soon as the application runs. Nothing for what needs no answer.
 */
async function closedAnswer(
  message: UnknownRecord,
  context: ClosedContext,
  reason = isClosed,
): Promise<UnknownRecord | undefined> {
  if (!isRequest(message)) return undefined;
  const { id, method, params } = message;
  const answer = ownValue(answers, String(method)) ?? refuse;
  try {
    const result = await answer(context, (params ?? {}) as UnknownRecord, reason);
    return { jsonrpc: '2.0', id, result };
  } catch (error) {
    const code = error instanceof UnknownContent ? error.code : -32000;
    return { jsonrpc: '2.0', id, error: { code, message: errorText(error) } };
  }
}

type Answer = (
  context: ClosedContext,
  params: UnknownRecord,
  reason: string,
) => UnknownRecord | Promise<UnknownRecord>;

const refuse: Answer = (_, __, reason) => {
  throw new Error(reason);
};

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
  'prompts/list': (context) => ({ prompts: promptsOf(context).map(describePrompt) }),
  'prompts/get'(context, params, reason) {
    const prompts = promptsOf(context);
    // A plug-in may offer others, which only the application knows.
    if (!prompts.some(({ name }) => name === params.name)) return refuse(context, params, reason);
    return getPrompt({ ...context.content, prompts }, params as unknown as PromptRequest);
  },
  'resources/list': ({ content }) => ({ resources: content.resources.map(describeResource) }),
  'resources/read': ({ content }, params) => readResource(content, String(params.uri)),
  'resources/templates/list': () => ({ resourceTemplates: [] }),
};

const toolNames = (context: ClosedContext) =>
  new Set(context.readTools().map(({ name }) => String(name)));

const promptsOf = (context: ClosedContext) => offeredPrompts(context.content, toolNames(context));
