import { z } from 'zod';
import type { McpPermission, McpToolset } from '../../bridge/mcp-operations.ts';

z.config({
  // The editor page may compile nothing at run time, and its browser reports even the attempt.
  jitless: true,
  customError: nameKnownKeys,
});

/** Clients that guess the name of an argument learn which ones there are. */
function nameKnownKeys(issue: z.core.$ZodRawIssue): string | undefined {
  if (issue.code !== 'unrecognized_keys' || !(issue.inst instanceof z.ZodObject)) return undefined;
  const unknown = issue.keys.map((key) => `"${key}"`).join(', ');
  const known = Object.keys(issue.inst.shape).join(', ');
  return `Unrecognized key${issue.keys.length > 1 ? 's' : ''}: ${unknown} (known: ${known || 'none'})`;
}

type Place = 'main' | 'renderer';
type Input = Readonly<Record<string, z.ZodType>>;

/** What is written down about a tool. AI clients know nothing else of it. */
interface ToolDeclaration<
  Name extends string,
  RunsIn extends Place,
  Mutates extends boolean,
  Fields extends Input,
> {
  readonly name: Name;
  readonly toolset: McpToolset;
  /** Below this level the tool doesn't exist. */
  readonly permission: McpPermission;
  /** In the host or in the editor page. */
  readonly runsIn: RunsIn;
  /** Changes the open design: such calls run one after another. */
  readonly mutates: Mutates;
  /** Runs in turn with those that change the open design: it needs or ends their work. */
  readonly takesTurns?: true;
  /** What the caller takes for granted to be open still. Absent: it works on nothing that is open. */
  readonly worksIn?: 'project' | 'document';
  /** The argument that names widgets in the open document, where the tool can do without any. */
  readonly widgetsIn?: keyof Fields & string;
  /** The caller chooses what is open after the call, even if it was open before. */
  readonly opens?: true;
  /** Without a plug-in that declares it, the tool doesn't exist. */
  readonly requiresPluginFeature?: string;
  readonly description: string;
  /** The arguments by name. Each description tells the default that the tool applies. */
  readonly input: Fields;
  readonly requires?: ToolRequirements;
  /** How long the host waits for the answer. */
  readonly timeoutMs?: number;
  /** Hints that clients show or act upon. */
  readonly annotations: ToolAnnotations;
  /** Ids of versions or profiles. With a project of another version the tool doesn't exist. */
  readonly lvglVersions?: readonly string[];
  readonly experimental?: boolean;
  readonly deprecated?: { readonly since: string; readonly replacedBy?: string };
}

export interface ToolRequirements {
  readonly project?: true;
  /** The page waits a while for the user to finish. */
  readonly idle?: true;
  readonly notBuilding?: true;
  readonly windowVisible?: true;
}

export interface ToolAnnotations {
  readonly readOnlyHint?: boolean;
  readonly destructiveHint?: boolean;
  readonly idempotentHint?: boolean;
}

export interface ToolSpec<
  Name extends string = string,
  RunsIn extends Place = Place,
  Mutates extends boolean = boolean,
  Fields extends Input = Input,
> extends ToolDeclaration<Name, RunsIn, Mutates, Fields> {
  /** Checks the arguments of a call as a whole. */
  readonly args: z.ZodType<z.output<z.ZodObject<Fields>>>;
}

export const defaultToolTimeoutMs = 30_000;

/** Waits for earlier edits, and later ones wait for it. */
export function runsInTurn({ mutates, takesTurns }: ToolSpec): boolean {
  return mutates || takesTurns === true;
}

export function defineTool<
  const Name extends string,
  RunsIn extends Place,
  Mutates extends boolean,
  Fields extends Input,
>(tool: ToolDeclaration<Name, RunsIn, Mutates, Fields>): ToolSpec<Name, RunsIn, Mutates, Fields> {
  // A misspelt argument must not pass for an absent one. To tools that take none, clients send
  // whatever their own rules ask for.
  const takesNone = Object.keys(tool.input).length === 0;
  return { ...tool, args: takesNone ? z.object(tool.input) : z.strictObject(tool.input) };
}

// What many tools have in common.

export const repeatable: ToolAnnotations = { readOnlyHint: true, idempotentHint: true };
export const additive: ToolAnnotations = { readOnlyHint: false, destructiveHint: false };
export const destructive: ToolAnnotations = { readOnlyHint: false, destructiveHint: true };

export const readsDesign = {
  toolset: 'design',
  permission: 'read',
  runsIn: 'renderer',
  mutates: false,
  requires: { project: true },
  annotations: repeatable,
} as const;

/**
 * Edits what the whole project shares, or a screen or component that the arguments name. The user may
 * have opened another one meanwhile. What acts on the open one is `editsDocument`.
 */
export const editsProject = {
  toolset: 'design',
  permission: 'edit',
  runsIn: 'renderer',
  mutates: true,
  worksIn: 'project',
  requires: { project: true, idle: true },
  annotations: additive,
} as const;

/**
 * Edits the screen or component that is open, such as its widgets. Refused when that is another one
 * than the caller takes for open.
 */
export const editsDocument = { ...editsProject, worksIn: 'document' } as const;

/** A name or an id; whether it exists is for the tool to find out. */
export const reference = (description: string) => z.string().min(1).describe(description);

export const propertyValue = z.union([z.string(), z.number(), z.boolean()], {
  error: 'takes one text, number or boolean; widget_catalog tells which properties there are',
});

/** Values for the properties of a widget, by the name of the property. */
export const propertyValues = (description: string) =>
  z.record(z.string(), propertyValue).describe(description);
