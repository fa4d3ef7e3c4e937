import {
  type McpPermission,
  mcpPermissions,
  type McpSettings,
  type McpToolset,
  mcpToolsets,
} from '../../bridge/mcp-operations.ts';
import { allToolSpecs, type ToolName } from './catalogue.ts';

// How far the user lets AI clients go.

export function allowsPermission(granted: McpPermission, needed: McpPermission): boolean {
  return mcpPermissions.indexOf(needed) <= mcpPermissions.indexOf(granted);
}

/** Enough to design screens. Models that see fewer tools choose better among them. */
const simpleModeTools = [
  'project_get_info',
  'project_validate',
  'widget_tree',
  'widget_catalog',
  'resource_list',
  'design_start',
  'theme_apply',
  'design_options',
  'pattern_list',
  'pattern_insert',
  'ops_apply',
  'widget_add',
  'widget_update',
  'widget_delete',
  'widget_set_style',
  'widget_set_events',
  'screen_create',
  'screen_set_active',
  'design_lint',
  'design_autofix',
  'canvas_describe',
] as const satisfies readonly ToolName[];

export function isSimpleModeTool(name: string): boolean {
  return simpleModeTools.some((tool) => tool === name);
}

/** What a client may see while all toolsets are on. Tools of plug-ins are left out. */
export function toolsByToolset(
  permission: McpPermission,
  mode: McpSettings['toolMode'] = 'full',
): Readonly<Record<McpToolset, readonly ToolName[]>> {
  const visible = allToolSpecs.filter(
    (tool) =>
      allowsPermission(permission, tool.permission) &&
      (mode === 'full' || isSimpleModeTool(tool.name)),
  );
  const namesOf = (toolset: McpToolset) =>
    visible.filter((tool) => tool.toolset === toolset).map(({ name }) => name);
  return Object.fromEntries(
    mcpToolsets.map((toolset) => [toolset, namesOf(toolset)]),
  ) as unknown as Record<McpToolset, readonly ToolName[]>;
}
