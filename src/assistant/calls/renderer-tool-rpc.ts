import { nowMs } from '../../base/clock.ts';
import { errorText } from '../../base/error-text.ts';
import { newId } from '../../base/ids.ts';
import type { ToolCommand, ToolCommandResult, ToolError } from '../../bridge/mcp-operations.ts';
import { toolError } from '../../bridge/tool-exception.ts';
import { defaultToolTimeoutMs, type ToolSpec } from '../catalogue/tool-spec.ts';
import { failed, type ToolResult } from './tool-result.ts';

export interface ToolPage {
  /** False when there is no page. */
  send(command: ToolCommand): boolean;
  /** Nobody waits for the answer any more: what hasn't begun must not begin. */
  drop(id: string): void;
  isWindowVisible(): Promise<boolean>;
}

/** What a call needs to know of its tool. */
type CalledTool = Pick<ToolSpec, 'name'> & Partial<Pick<ToolSpec, 'permission' | 'timeoutMs'>>;

/** None when the host itself asks. */
type PageCaller = Pick<ToolCommand, 'sender' | 'meant'> & { readonly signal?: AbortSignal };

// A command that the page begins at the last moment still has time to report.
const reportMs = 2000;

/** Has tools carried out by the editor page. */
export class RendererToolRpc {
  readonly #page: ToolPage;
  readonly #pending = new Map<string, (result: ToolResult) => void>();

  constructor(page: ToolPage) {
    this.#page = page;
  }

  /** Always answers. */
  async call(
    tool: CalledTool,
    args: ToolCommand['args'],
    { signal, ...caller }: PageCaller = {},
  ): Promise<ToolResult> {
    const { name, timeoutMs = defaultToolTimeoutMs } = tool;
    const id = newId();
    const giveUp = () => this.#giveUp(id, clientGone);
    const timer = setTimeout(() => void this.#timeOut(id, tool, timeoutMs), timeoutMs);
    const answer = new Promise<ToolResult>((resolve) => this.#pending.set(id, resolve));
    signal?.addEventListener('abort', giveUp);
    this.#send({ id, tool: name, args, expiresAt: nowMs() + timeoutMs - reportMs, ...caller });
    try {
      return await answer;
    } finally {
      clearTimeout(timer);
      signal?.removeEventListener('abort', giveUp);
    }
  }

  /** False when nobody waits for it any more. */
  handleResult({ id, ...result }: ToolCommandResult): boolean {
    return this.#settle(id, result);
  }

  rejectAll(error: ToolError): void {
    for (const id of this.#pending.keys()) this.#giveUp(id, error);
  }

  #send(command: ToolCommand): void {
    try {
      if (this.#page.send(command)) return;
      const hint = 'Ask the user to open the app window, then retry.';
      this.#settle(
        command.id,
        failed('no-window', 'No app window is available to run this tool.', hint),
      );
    } catch (error) {
      const message = 'Failed to send the command to the app window.';
      const details = { reason: errorText(error) };
      this.#settle(command.id, failed('internal', message, undefined, details));
    }
  }

  async #timeOut(id: string, tool: CalledTool, timeoutMs: number): Promise<void> {
    const isVisible = await this.#page.isWindowVisible();
    this.#giveUp(id, isVisible ? tooSlow(tool, timeoutMs) : paused(tool, timeoutMs));
  }

  #giveUp(id: string, error: ToolError): void {
    if (this.#settle(id, { ok: false, error })) this.#page.drop(id);
  }

  #settle(id: string, result: ToolResult): boolean {
    this.#pending.get(id)?.(result);
    return this.#pending.delete(id);
  }
}

export const clientGone = toolError('cancelled', 'The client cancelled the call.');

/** What took too long may have been done all the same: a repeated edit would be a second one. */
export function repeatHint({ permission }: Pick<CalledTool, 'permission'>): string | undefined {
  return permission === 'edit'
    ? 'The change may have been made: look before you repeat it.'
    : undefined;
}

const tooSlow = (tool: CalledTool, timeoutMs: number) =>
  toolError(
    'timeout',
    `The app did not finish "${tool.name}" within ${timeoutMs} ms.`,
    withRepeatHint('The app may be busy; retry later.', tool),
  );

const paused = (tool: CalledTool, timeoutMs: number) =>
  toolError(
    'no-window',
    `The app window is minimized or hidden, so the app is paused and did not finish "${tool.name}" within ${timeoutMs} ms.`,
    withRepeatHint('Ask the user to restore the app window (not minimized), then retry.', tool),
  );

const withRepeatHint = (hint: string, tool: CalledTool) =>
  [hint, repeatHint(tool)].filter(Boolean).join(' ');
