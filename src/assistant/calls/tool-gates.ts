import type { z } from 'zod';
import type { McpSettings, OpenDocument, ToolError } from '../../bridge/mcp-operations.ts';
import { toolError } from '../../bridge/tool-exception.ts';
import { resolveLvglVersion } from '../../model/lvgl/versions.ts';
import { allowsPermission, isSimpleModeTool } from '../catalogue/access.ts';
import type { ToolSpec } from '../catalogue/tool-spec.ts';
import { projectCreate, projectOpen } from '../catalogue/tools/project.ts';

/** How far the user lets AI clients go. */
export type ToolAccessConfig = Pick<
  McpSettings,
  'permission' | 'toolsets' | 'toolMode' | 'experimental'
>;

/** What the host knows of the editor. */
export interface ToolRuntimeState {
  readonly projectOpen: boolean;
  readonly lvglVersion?: string;
  readonly document?: OpenDocument;
  /** What the loaded plug-ins can do. */
  readonly pluginFeatures: readonly string[];
  isBuilding(): Promise<boolean>;
  isWindowVisible(): Promise<boolean>;
}

export interface ToolAccess {
  readonly spec: ToolSpec;
  readonly config: ToolAccessConfig;
  readonly state: ToolRuntimeState;
}

export interface ToolCall extends ToolAccess {
  readonly args: z.ZodSafeParseResult<unknown>;
}

/** Says why a tool can't be used, or nothing. */
type ListingGate = (access: ToolAccess) => ToolError | undefined;
type CallGate = (call: ToolCall) => ToolError | undefined | Promise<ToolError | undefined>;

/** Clients don't see what these refuse. */
export const listingGates: readonly ListingGate[] = [
  pluginFeatureGate,
  permissionGate,
  toolsetGate,
  lvglVersionGate,
];

/**
 * Every call passes these in order; the first that objects answers. Whether another screen or project
 * is open than the caller means, `lookAround` tells (catalogue/open-document.ts), once it is its turn.
 */
export const callGates: readonly CallGate[] = [...listingGates, argumentsGate, requirementsGate];

export const unknownTool = (name: string): ToolError =>
  toolError('not-found', `Unknown tool "${name}".`, 'List the available tools first.');

const button = 'in the app (click the "AI Design" / "AI设计" button)';

function pluginFeatureGate({ spec, state }: ToolAccess): ToolError | undefined {
  const feature = spec.requiresPluginFeature;
  const isThere = feature === undefined || state.pluginFeatures.includes(feature);
  return isThere ? undefined : unknownTool(spec.name);
}

function permissionGate({ spec, config }: ToolAccess): ToolError | undefined {
  const { permission: required } = spec;
  const { permission: current } = config;
  if (allowsPermission(current, required)) return undefined;
  return toolError(
    'permission-denied',
    `Tool "${spec.name}" requires "${required}" permission, but the current level is "${current}".`,
    `Ask the user to raise the permission level ${button}.`,
    { required, current },
  );
}

function toolsetGate({ spec, config }: ToolAccess): ToolError | undefined {
  const { name, toolset } = spec;
  if (!config.toolsets.includes(toolset)) {
    return toolError(
      'toolset-disabled',
      `Toolset "${toolset}" is not enabled, so tool "${name}" is unavailable.`,
      `Ask the user to enable this toolset ${button}.`,
      { toolset },
    );
  }
  if (config.toolMode === 'simple' && !isSimpleModeTool(name)) {
    return toolError(
      'toolset-disabled',
      `Tool "${name}" is not available in simple mode.`,
      `Ask the user to switch the tool mode to "Full" ${button} if this tool is really needed.`,
      { toolMode: 'simple' },
    );
  }
  if (spec.experimental && !config.experimental) {
    return toolError(
      'toolset-disabled',
      `Tool "${name}" is experimental and experimental features are turned off.`,
      `Ask the user to enable experimental features ${button}.`,
    );
  }
  return undefined;
}

function lvglVersionGate({ spec, state }: ToolAccess): ToolError | undefined {
  const { lvglVersions: supported } = spec;
  if (!supported || !state.projectOpen || state.lvglVersion === undefined) return undefined;
  const { id, profileId } = resolveLvglVersion(state.lvglVersion);
  if (supported.includes(id) || supported.includes(profileId)) return undefined;
  return toolError(
    'unsupported-version',
    `Tool "${spec.name}" does not support LVGL ${id}.`,
    `Supported versions: ${supported.join(', ')}.`,
    { projectVersion: id, supported },
  );
}

function argumentsGate({ spec, args }: ToolCall): ToolError | undefined {
  if (args.success) return undefined;
  const issues = args.error.issues.map(({ path, message }) => ({ path: path.join('.'), message }));
  const texts = issues.map(({ path, message }) => (path ? `${path}: ${message}` : message));
  return toolError(
    'invalid-argument',
    `Invalid arguments for "${spec.name}": ${texts.join('; ')}`,
    'Check the tool input schema and retry.',
    { issues },
  );
}

async function requirementsGate(call: ToolCall): Promise<ToolError | undefined> {
  const { spec, state } = call;
  const { name, requires = {} } = spec;
  if (requires.project && !state.projectOpen) {
    return toolError(
      'no-project',
      `Tool "${name}" needs an open project, but none is open.`,
      `Ask the user to open or create a project in the app.${ownWayToProject(call)}`,
    );
  }
  if (requires.notBuilding && (await state.isBuilding())) {
    return toolError(
      'busy',
      `Tool "${name}" cannot run while a build is in progress.`,
      'Wait for the current build to finish, then retry.',
    );
  }
  if (requires.windowVisible && !(await state.isWindowVisible())) {
    return toolError(
      'no-window',
      `Tool "${name}" needs the app window to be visible.`,
      'Ask the user to restore the app window (not minimized), then retry.',
    );
  }
  return undefined;
}

/** Names the tools that do it, where the client may use them. */
function ownWayToProject({ config, state }: ToolAccess): string {
  const usable = [projectOpen, projectCreate].filter((spec) =>
    listingGates.every((gate) => !gate({ spec, config, state })),
  );
  return usable.length > 0 ? ` Or do so with ${usable.map(({ name }) => name).join(' or ')}.` : '';
}
