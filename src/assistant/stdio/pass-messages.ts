import type { Readable, Writable } from 'node:stream';
import { newId } from '../../base/ids.ts';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { within } from '../within.ts';
import { declaresForms, formsHeader } from '../http/client-messages.ts';
import { mcpServerUrl } from '../mcp-status.ts';
import type { McpConfig } from '../settings/mcp-config.ts';
import { closedAnswer, type ClosedContext } from './closed-answers.ts';

export interface StdioContext extends ClosedContext {
  readonly input: Readable;
  readonly output: Writable;
  /** Read for each message: port and token may change. */
  readConfig(): Pick<McpConfig, 'port' | 'token'>;
}

// The client has gone. What it asked for last may still be on its way.
const lastAnswersMs = 1000;

/** Speaks with an AI client, and has the running application answer. Ends with the input. */
export async function passMessages(context: StdioContext): Promise<void> {
  const { input, output } = context;
  // The application takes all with this name for one client.
  const headers = { 'User-Agent': `tarnwick-stdio/${newId()}` };
  const leave = new AbortController();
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
    const { port, token } = context.readConfig();
    const response = await fetch(mcpServerUrl(port), {
      method: 'POST',
      headers: {
        ...headers,
        ...(showsForms && { [formsHeader]: 'yes' }),
        Authorization: `Bearer ${token}`,
        'Content-Type': 'application/json',
        Accept: 'application/json, text/event-stream',
      },
      body,
      signal: leave.signal,
    }).catch(() => undefined);
    const refusal = response?.ok === false ? await reasonOf(response) : undefined;
    if (response?.ok && (await copyAnswers(response, message))) return;
    const answer = closedAnswer(message, context, refusal);
    if (answer) write(JSON.stringify(answer));
  }

  /** False when the application was closed before it had answered. */
  async function copyAnswers(response: Response, { id }: UnknownRecord): Promise<boolean> {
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
async function* messagesOf(response: Response): AsyncGenerator<string> {
  const isStream = response.headers.get('content-type')?.startsWith('text/event-stream');
  if (!isStream) {
    const text = await response.text();
    if (text) yield text;
    return;
  }
  const pieces = response.body?.pipeThrough(new TextDecoderStream()) ?? [];
  for await (const line of linesOf(pieces)) {
    if (line.startsWith('data: ')) yield line.slice('data: '.length);
  }
}

/** Only line feeds part messages: Node's own reader knows more, which may stand in texts. */
async function* linesOf(pieces: AsyncIterable<string> | readonly string[]): AsyncGenerator<string> {
  let rest = '';
  for await (const piece of pieces) {
    const lines = (rest + piece).split('\n');
    rest = lines.pop() ?? '';
    yield* lines;
  }
  if (rest) yield rest;
}

async function reasonOf(response: Response): Promise<string> {
  return `${response.status} ${await response.text().catch(() => '')}`.trim();
}
