import { nowMs } from '../../base/clock.ts';
import { errorText } from '../../base/error-text.ts';
import { isRecord } from '../../base/is-record.ts';
import type { AuditEntry, OpenDocument, ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException, toolError } from '../../bridge/tool-exception.ts';
import { designGatedTools } from '../../design-kit/directions/design-options.ts';
import type { ArgsOf, HostToolName, ToolName } from '../catalogue/catalogue.ts';
import { adviseOnMove, lookAround } from '../catalogue/open-document.ts';
import { defaultToolTimeoutMs, runsInTurn, type ToolSpec } from '../catalogue/tool-spec.ts';
import { DesignSession } from '../design-session/design-session.ts';
import { within } from '../within.ts';
import type { Caller } from './caller.ts';
import { ClientViews, knownIn, meantIn } from './client-views.ts';
import { clientGone, type RendererToolRpc, repeatHint } from './renderer-tool-rpc.ts';
import { summarizeToolArguments, type ToolCallAudit } from './tool-call-audit.ts';
import {
  callGates,
  listingGates,
  type ToolAccess,
  type ToolAccessConfig,
  type ToolCall,
  type ToolRuntimeState,
  unknownTool,
} from './tool-gates.ts';
import { failed, type ToolResult } from './tool-result.ts';

/**
 * The tools that the host carries out. Once the signal is aborted nobody waits for the answer, and
 * nothing more may be written. Each may throw a refusal.
 */
export type HostToolHandlers = {
  readonly [Name in Exclude<HostToolName, 'design_start'>]?: (
    args: ArgsOf<Name>,
    signal: AbortSignal,
  ) => Promise<ToolResult>;
};

export interface ToolRuntimeOptions {
  readonly registry: readonly ToolSpec[];
  /** Asked for each listing and each call. */
  getConfig(): ToolAccessConfig;
  getState(): ToolRuntimeState;
  readonly mainHandlers: HostToolHandlers;
  readonly rpc: Pick<RendererToolRpc, 'call'>;
  readonly audit: ToolCallAudit;
  readonly designSession?: DesignSession;
}

export interface ToolRuntime {
  readonly design: DesignSession;
  /** What the client may see now. */
  listTools(): readonly ToolSpec[];
  /** Why such a call would be refused now. Leaves out the question whether the user was asked. */
  findRefusal(name: string, args: unknown): Promise<ToolError | undefined>;
  /** Always answers. */
  invoke(name: string, args: unknown, caller?: Caller): Promise<ToolResult>;
}

/** Decides which tools clients see, and how a call runs. */
export function createToolRuntime(options: ToolRuntimeOptions): ToolRuntime {
  const {
    registry,
    getConfig,
    getState,
    audit,
    designSession: design = new DesignSession(),
  } = options;
  const tools = new Map(registry.map((spec) => [spec.name, spec]));
  const edits = new EditQueue();
  const views = new ClientViews();

  function newCall(name: string, args: unknown): ToolCall | undefined {
    const spec = tools.get(name);
    return (
      spec && {
        spec,
        config: getConfig(),
        state: getState(),
        args: spec.args.safeParse(args ?? {}),
      }
    );
  }

  async function answer(call: ToolCall, caller: Caller): Promise<ToolResult> {
    const error = (await firstRefusal(call)) ?? askFirst(call.spec.name, design);
    if (error) return { ok: false, error };
    const start = () => (caller.signal.aborted ? givenUp : execute(call, caller));
    return runsInTurn(call.spec) ? edits.run(start) : start().answer;
  }

  function execute({ spec, args }: ToolCall, caller: Caller): Run<ToolResult> {
    const { sender, signal } = caller;
    const given = args.data as Args;
    const asked = [spec.name, given];
    const view = views.viewOf(caller, asked);
    const meant = meantIn(view);
    const { answer, end } =
      spec.runsIn === 'renderer'
        ? atOnce(options.rpc.call(spec, given, { sender, meant, signal }))
        : lookAndRun(spec, given, meant, signal);
    return {
      end,
      answer: answer.then((result) => {
        const known = knownIn(view);
        views.learn(caller, asked, view, result);
        return tellMove(spec, known, result);
      }),
    };
  }

  function lookAndRun(
    spec: ToolSpec,
    args: Args,
    meant: readonly OpenDocument[],
    signal: AbortSignal,
  ): Run<ToolResult> {
    const { refusal, told } = lookAround(spec, args, meant, getState().document);
    if (refusal) return atOnce(Promise.resolve({ ok: false, error: refusal, told }));
    const { answer, end } =
      spec.name === 'design_start'
        ? atOnce(Promise.resolve(design.handle(args as ArgsOf<'design_start'>)))
        : runInHost(spec, args, options.mainHandlers, signal);
    return { answer: answer.then((result) => (result.ok ? { ...result, told } : result)), end };
  }

  return {
    design,
    listTools() {
      const access = { config: getConfig(), state: getState() };
      return registry.filter((spec) => isListed({ spec, ...access }));
    },
    async findRefusal(name, args) {
      const call = newCall(name, args);
      return call ? firstRefusal(call) : unknownTool(name);
    },
    async invoke(name, args, caller = unknownCaller()) {
      const call = newCall(name, args);
      if (!call) return { ok: false, error: unknownTool(name) };
      const startedAt = nowMs();
      const result = await answer(call, caller).catch(toFailure);
      audit.record(auditEntry(call.spec, args, startedAt, result));
      return result;
    },
  };
}

type Args = Readonly<Record<string, unknown>>;

const unknownCaller = (): Caller => ({
  sender: '',
  askedAt: performance.now(),
  signal: new AbortController().signal,
});

/** Who reads what is open hears whether it is another document than before. */
function tellMove(
  { permission }: ToolSpec,
  known: readonly OpenDocument[],
  result: ToolResult,
): ToolResult {
  const isRead = result.ok && permission === 'read' && isRecord(result.data);
  const nowOpen = isRead && result.told && adviseOnMove(known, result.told);
  return nowOpen ? { ...result, data: { nowOpen, ...result.data } } : result;
}

const isListed = (access: ToolAccess) => listingGates.every((gate) => !gate(access));

async function firstRefusal(call: ToolCall): Promise<ToolError | undefined> {
  for (const gate of callGates) {
    const error = await gate(call);
    if (error) return error;
  }
  return undefined;
}

const gatedTools: readonly string[] = designGatedTools satisfies readonly ToolName[];

/** Some tools need the user's answers. Each use of them keeps these in memory. */
function askFirst(tool: string, design: DesignSession): ToolError | undefined {
  if (!gatedTools.includes(tool)) return undefined;
  if (design.isOpen()) {
    design.touch();
    return undefined;
  }
  return toolError(
    'precondition-failed',
    `Ask the user before designing: ${tool} needs design_start first.`,
    "Call design_start with the user's request. It asks the user for the design style and the content (a form in the chat, or a message you show to the user and then wait for the reply). The answer is remembered for 30 minutes of design work.",
  );
}

const atOnce = <Answer>(answer: Promise<Answer>): Run<Answer> => ({ answer, end: answer });

const givenUp = atOnce(Promise.resolve<ToolResult>({ ok: false, error: clientGone }));

function runInHost(
  spec: ToolSpec,
  args: unknown,
  handlers: HostToolHandlers,
  signal: AbortSignal,
): Run<ToolResult> {
  const { name, timeoutMs = defaultToolTimeoutMs } = spec;
  const handler = (handlers as Readonly<Record<string, AnyHandler | undefined>>)[name];
  if (!handler) {
    const message = `Tool "${name}" has no main-process handler registered.`;
    return atOnce(Promise.resolve(failed('internal', message)));
  }
  const tooLate = new AbortController();
  const end = handler(args, AbortSignal.any([signal, tooLate.signal]));
  const answer = within(timeoutMs, end).then((result) => {
    if (result) return result;
    tooLate.abort();
    const message = `Tool "${name}" timed out after ${timeoutMs} ms.`;
    return failed('timeout', message, repeatHint(spec));
  });
  return { answer, end };
}

type AnyHandler = (args: unknown, signal: AbortSignal) => Promise<ToolResult>;

function toFailure(error: unknown): ToolResult {
  if (error instanceof McpToolException) return { ok: false, error: error.error };
  const details = { reason: errorText(error) };
  return failed('internal', 'The tool failed unexpectedly.', undefined, details);
}

function auditEntry(
  { name: tool, permission }: ToolSpec,
  args: unknown,
  startedAt: number,
  result: ToolResult,
): AuditEntry {
  return {
    tool,
    permission,
    startedAt,
    durationMs: nowMs() - startedAt,
    ok: result.ok,
    ...(!result.ok && { errorCode: result.error.code }),
    argsSummary: summarizeToolArguments(args),
  };
}

/** Work that may go on after its answer was given. */
interface Run<Answer> {
  readonly answer: Promise<Answer>;
  /** When the work has really ended. */
  readonly end: Promise<unknown>;
}

// A plug-in that hangs must not block every edit for ever.
const maxOverrunMs = 60_000;

/** Lets one piece of work run at a time, in the order of their coming. */
class EditQueue {
  #last: Promise<unknown> = Promise.resolve();

  run<Answer>(start: () => Run<Answer>): Promise<Answer> {
    const run = this.#last.then(start);
    this.#last = run.then(endOf, () => {});
    return run.then(({ answer }) => answer);
  }
}

async function endOf({ answer, end }: Run<unknown>): Promise<void> {
  await answer.catch(() => {});
  await within(maxOverrunMs, end).catch(() => {});
}
