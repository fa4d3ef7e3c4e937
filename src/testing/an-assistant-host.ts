/*
 * Runs the real assistant server for a test, with a scripted page on one side and a client of the
 * MCP library on the other. A tool command leaves the host as an event on the bridge, `page`
 * decides on the answer, and that goes back through `mcpSendCommandResult` under the command's id.
 * `anAssistantHost` comes first, because `connectClient` needs the url and token it returns. Both
 * clean up when the test finishes.
 */
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js';
import { ElicitRequestSchema } from '@modelcontextprotocol/sdk/types.js';
import { onTestFinished } from 'vitest';
import { mcpHosting } from '../assistant/mcp-hosting.ts';
import type { HostEvents } from '../bridge/api.ts';
import type { McpSettings, ToolCommand, ToolCommandResult } from '../bridge/mcp-operations.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { HostBridge } from '../platform/server/host-bridge.ts';
import type { ShellWindow } from '../platform/shell/shell.ts';
import { type DialogScript, fakeDialogs } from './fake-dialogs.ts';
import { freePort } from './free-port.ts';
import { imageService } from './image-service.ts';
import { aTempFolder } from './temp-folder.ts';

type Answer = { readonly data: unknown } | { readonly error: object } | undefined;

export interface AssistantHostOptions {
  readonly userData?: string;
  readonly settings?: Partial<McpSettings>;
  /** What the stand-in page does with a command. Nothing: it never answers. */
  readonly page?: (command: ToolCommand) => Answer | Promise<Answer>;
  readonly projectDir?: string;
  readonly dialogs?: DialogScript;
  readonly window?: Partial<ShellWindow>;
  readonly isBuilding?: () => Promise<boolean>;
}

/** The assistant server in a folder of its own, with a page that answers as the test says. */
export async function anAssistantHost(options: AssistantHostOptions = {}) {
  const { settings, page = () => ({ data: {} }), projectDir, isBuilding } = options;
  // The folder is also returned, so a second host can be started on what the first one left there.
  const { userData = aTempFolder() } = options;
  const logged: string[] = [];
  const events: (readonly [name: string, payload: unknown])[] = [];
  const appLog = { write: ({ message = '' }) => void logged.push(message) };
  const bridge = new HostBridge(appLog);
  const place = { x: 0, y: 0, width: 800, height: 600, mode: 'normal' as const };
  const { handlers, ...hosting } = mcpHosting({
    folders: createFolders({ TARNWICK_DATA: userData }, process.cwd()),
    appLog,
    bridge,
    window: { place: async () => place, ...options.window } as ShellWindow,
    logWindow: { send: (name, entry) => bridge.emit(name, entry) },
    dialogs: fakeDialogs(options.dialogs),
    version: '1.2.3',
    isMcpAsked: false,
    importImage: imageService.imageImport,
    isBuilding: isBuilding ?? (async () => false),
  });
  // Registered before the server is switched on, so the host is shut down even if a later step of
  // the setup throws.
  onTestFinished(() => hosting.shutDown());

  // Every event is recorded with the first part of its payload, but only tool commands are
  // answered.
  bridge.connect({
    send(message) {
      if (message.kind !== 'event') return;
      events.push([message.name, message.payload[0]]);
      if (message.name === ('onMcpCommand' satisfies keyof HostEvents)) {
        void answer(message.payload[0] as ToolCommand);
      }
    },
  });
  async function answer(command: ToolCommand): Promise<void> {
    const answer = await page(command);
    // Without an answer the command stays open, which lets a test see what the host does when the
    // page is silent.
    if (!answer) return;
    // The presence of `data` decides, not its value: `{ data: undefined }` is still a success, `{
    // error: {} }` a failure.
    const result = { id: command.id, ok: 'data' in answer, ...answer };
    handlers.mcpSendCommandResult(result as ToolCommandResult);
  }

  // The host hears of an open project before the server starts, so the first client already finds
  // one.
  handlers.mcpReportState({ projectOpen: true, lvglVersion: 'v8.3.11', projectDir });
  const set = async (patch: Partial<McpSettings>) => {
    const answer = await handlers.mcpSetConfig(patch);
    // A refused setting throws, so a test can't go on with a server that isn't set up as it asked.
    if (!answer.success) throw new Error(answer.error);
    return answer.status;
  };
  // `settings` come last and can replace the port or leave the server off.
  const { url, token } = await set({ enabled: true, port: await freePort(), ...settings });
  return { ...hosting, handlers, bridge, userData, url, token, logged, events, set };
}

export interface ClientOptions {
  /** What the user does with a form. Absent: the client has no forms. */
  readonly onForm?: (form: { readonly message: string }) => Promise<FormAnswer> | FormAnswer;
  readonly name?: string;
}

interface FormAnswer {
  readonly action: 'accept' | 'decline' | 'cancel';
  readonly content?: Record<string, string | boolean>;
}

/** A client of the official library, as an AI application has it. */
export async function connectClient(
  { url, token }: { readonly url: string; readonly token: string },
  { onForm, name = 'test' }: ClientOptions = {},
): Promise<Client> {
  const client = new Client(
    { name, version: '1' },
    { capabilities: onForm ? { elicitation: {} } : {} },
  );
  // The library accepts this handler only from a client that has declared the elicitation
  // capability, so both depend on `onForm`.
  if (onForm) {
    client.setRequestHandler(ElicitRequestSchema, async ({ params }) => ({
      ...(await onForm(params)),
    }));
  }
  // The headers go along with each request of the transport, so the token is sent every time and
  // not just on connecting.
  const headers = { Authorization: `Bearer ${token}`, 'User-Agent': name };
  await client.connect(
    new StreamableHTTPClientTransport(new URL(url), { requestInit: { headers } }),
  );
  onTestFinished(() => client.close());
  return client;
}
