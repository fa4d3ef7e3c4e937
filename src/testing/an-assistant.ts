import { pageToolSpecs } from '../assistant/catalogue/catalogue.ts';
import type { ToolCommand, ToolCommandResult, ToolError } from '../bridge/mcp-operations.ts';
import { pageTools } from '../editor/assistant-tools/page-tools.ts';
import { ToolExecutor, type ToolExecutorOptions } from '../editor/assistant-tools/tool-executor.ts';
import { anEditor, type EditorFields, type TestEditor } from './an-editor.ts';

/** An AI client at work in an editor with a project open. The fields stand over its first state. */
export function anAssistant(fields: EditorFields = {}): TestAssistant {
  return new TestAssistant(anEditor(fields));
}

export class TestAssistant {
  readonly editor: TestEditor;
  readonly #executor: ToolExecutor;

  constructor(editor: TestEditor) {
    this.editor = editor;
    this.#executor = new ToolExecutor({
      tools: pageToolSpecs,
      handlers: pageTools as ToolExecutorOptions['handlers'],
      store: editor.store,
      busyReason: () => undefined,
    });
  }

  /** What the page would answer to the host. */
  answer(command: ToolCommand): Promise<ToolCommandResult> {
    return this.#executor.execute(command);
  }

  /** The data that a tool gives. A refusal is a broken test. */
  async call(tool: string, args: object = {}): Promise<Record<string, unknown>> {
    const answer = await this.#execute(tool, args);
    if (answer.ok) return answer.data as Record<string, unknown>;
    throw new Error(`${tool}: ${JSON.stringify(answer.error)}`);
  }

  /** Why a tool refuses, which must leave the design alone. */
  async refusal(tool: string, args: object = {}): Promise<ToolError> {
    const before = this.editor.state;
    const answer = await this.#execute(tool, args);
    if (answer.ok) throw new Error(`${tool} did it: ${JSON.stringify(answer.data)}`);
    if (this.editor.state !== before) throw new Error(`${tool} refused, yet changed the design`);
    return answer.error;
  }

  #execute(tool: string, args: object) {
    return this.#executor.execute({ id: tool, tool, args: { ...args } });
  }
}
