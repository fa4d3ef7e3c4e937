/*
 * Builds an SDK server that offers tools, prompts and resources to one client. The tools are read
 * from the runtime once, at creation, and their names also decide the instructions and the
 * prompts. A tool call may first go through a form flow that questions the user, and otherwise
 * runs in the runtime. Its result is then turned into protocol content, while progress notices
 * keep the client from giving up.
 */
import { Server } from '@modelcontextprotocol/sdk/server/index.js';
import type { RequestHandlerExtra } from '@modelcontextprotocol/sdk/shared/protocol.js';
import {
  CallToolRequestSchema,
  type CallToolResult,
  GetPromptRequestSchema,
  ListPromptsRequestSchema,
  ListResourcesRequestSchema,
  ListResourceTemplatesRequestSchema,
  ListToolsRequestSchema,
  ReadResourceRequestSchema,
  type ServerNotification,
  type ServerRequest,
  type Tool,
} from '@modelcontextprotocol/sdk/types.js';
import { isRecord } from '../base/is-record.ts';
import { ownValue } from '../base/own-value.ts';
import type { Caller } from './calls/caller.ts';
import type { ToolResult } from './calls/tool-result.ts';
import type { ToolRuntime } from './calls/tool-runtime.ts';
import type { ToolSpec } from './catalogue/tool-spec.ts';
import { inputSchemas } from './catalogue/tools-reference.ts';
import { formFlows } from './design-session/client-forms.ts';
import type { AskClient } from './http/client-questions.ts';
import type { McpClient } from './http/mcp-http-host.ts';
import {
  describePrompt,
  describeResource,
  getPrompt,
  type McpContent,
  offeredPrompts,
  readResource,
} from './mcp-content.ts';
import { buildServerInstructions } from './server-instructions.ts';

type Extra = RequestHandlerExtra<ServerRequest, ServerNotification>;

export interface ServerIdentity {
  readonly name: string;
  readonly version: string;
}

/** Serves one request of a client: it offers what the user allows at that moment. */
export function createMcpServer(
  runtime: ToolRuntime,
  identity: ServerIdentity,
  content: McpContent,
  client: McpClient,
): Server {
  const tools = runtime.listTools();
  const listed = new Set(tools.map(({ name }) => name));
  const server = new Server(identity, {
    capabilities: { tools: {}, prompts: {}, resources: {} },
    instructions: buildServerInstructions(listed),
    jsonSchemaValidator: unusedValidator,
  });
  server.setRequestHandler(ListToolsRequestSchema, () => ({ tools: tools.map(describeTool) }));
  server.setRequestHandler(CallToolRequestSchema, async ({ params }, extra) => {
    // Starts before anything is awaited, so that the time a user takes over a form is covered too.
    // The finally block ends the timer even when the call throws; otherwise it would go on sending
    // notices for a finished request.
    const stopProgress = reportProgress(extra);
    try {
      const ask = askOf(server, client, extra);
      return toolResultToMcp(await callTool(runtime, params, client, ask));
    } finally {
      stopProgress();
    }
  });
  offerPrompts(server, content, listed);
  offerResources(server, content);
  return server;
}

/** Questions to the user pass by the check of the library, which each server would load anew. */
const unusedValidator = {
  getValidator() {
    // Reached only if the library asks for a validator after all; the error shows this instead of
    // letting a value pass unchecked.
    throw new Error('nothing is checked here');
  },
};

/**
 * The input schema is kept apart from the spec and found by the tool's name; the protocol demands
 * one for each tool.
 */
function describeTool(spec: ToolSpec): Tool {
  return {
    name: spec.name,
    description: describeToolForClient(spec),
    inputSchema: inputSchemas.get(spec.name) as Tool['inputSchema'],
    annotations: spec.annotations,
  };
}

function describeToolForClient({ description, deprecated }: ToolSpec): string {
  if (!deprecated) return description;
  const { since, replacedBy } = deprecated;
  const instead = replacedBy ? `; use ${replacedBy} instead` : '';
  // With since 2.0, replacedBy b and the description "Does x." this gives "[Deprecated since 2.0;
  // use b instead] Does x."
  return `[Deprecated since ${since}${instead}] ${description}`;
}

interface CallParams {
  readonly name: string;
  readonly arguments?: Readonly<Record<string, unknown>>;
}

async function callTool(
  runtime: ToolRuntime,
  { name, arguments: args = {} }: CallParams,
  caller: Caller,
  ask: AskClient | undefined,
): Promise<ToolResult> {
  const flow = ownValue(formFlows, name);
  // Undefined when the client can't be asked, when the tool has no flow, or when the flow itself
  // yields nothing. In each case the runtime runs the tool with the arguments as they came.
  const answered = ask && flow && (await flow(runtime, args, ask, caller));
  return answered ?? runtime.invoke(name, args, caller);
}

function askOf(
  { transport }: Server,
  { questions, signal }: McpClient,
  { requestId }: Extra,
): AskClient | undefined {
  // A server has a transport only while it is connected, so this is decided per call. Undefined
  // makes callTool skip the form flow.
  if (!questions || !transport) return undefined;
  return (question) => questions.ask(transport, requestId, question, signal);
}

// Clients end a call that they hear nothing of for a minute.
const progressIntervalMs = 20_000;

function reportProgress({ _meta, sendNotification }: Extra): () => void {
  const progressToken = _meta?.progressToken;
  // Notices may go only to a client that gave a token. The test is for undefined, because 0 is a
  // valid token.
  if (progressToken === undefined) return () => {};
  let progress = 0;
  // Two notices, at 20 and 40 seconds, fall within the first minute, so one may get lost.
  const timer = setInterval(() => {
    // The protocol wants the number to rise with each notice. No total is sent, as the length of
    // the call isn't known.
    const params = { progressToken, progress: ++progress };
    // A notice that can't be sent must neither end the call nor become an unhandled rejection.
    sendNotification({ method: 'notifications/progress', params }).catch(() => {});
  }, progressIntervalMs);
  return () => clearInterval(timer);
}

export function toolResultToMcp(result: ToolResult): CallToolResult {
  const payload = result.ok ? result.data : result.error;
  // A failed result gives false and one without pictures undefined; both become an empty list.
  const images = (result.ok && result.images) || [];
  // Many clients show their model nothing else once there is structured content.
  const isStructured = isRecord(payload) && images.length === 0;
  // A missing payload becomes null, since JSON.stringify(undefined) returns no string. Spreading
  // false adds no key, so the optional members are left out entirely.
  return {
    content: [
      { type: 'text', text: JSON.stringify(payload ?? null) },
      ...images.map((image) => ({ type: 'image' as const, ...image })),
    ],
    ...(isStructured && { structuredContent: payload }),
    ...(!result.ok && { isError: true }),
  };
}

function offerPrompts(server: Server, content: McpContent, listed: ReadonlySet<string>): void {
  const prompts = offeredPrompts(content, listed);
  server.setRequestHandler(ListPromptsRequestSchema, () => ({
    prompts: prompts.map(describePrompt),
  }));
  // Gets the same narrowed prompts as the list, so that what can be fetched matches what was
  // offered.
  server.setRequestHandler(GetPromptRequestSchema, ({ params }) =>
    getPrompt({ ...content, prompts }, params),
  );
}

function offerResources(server: Server, content: McpContent): void {
  server.setRequestHandler(ListResourcesRequestSchema, () => ({
    resources: content.resources.map(describeResource),
  }));
  // Resources are declared as a capability, so clients may ask for templates; an empty list spares
  // them an unknown-method error.
  server.setRequestHandler(ListResourceTemplatesRequestSchema, () => ({ resourceTemplates: [] }));
  server.setRequestHandler(ReadResourceRequestSchema, ({ params }) =>
    readResource(content, params.uri),
  );
}
