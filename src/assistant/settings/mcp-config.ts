/*
 * Defines the stored config, its defaults, and the pure functions that change or parse it. One
 * table of rules serves two attitudes: withSettings is strict and throws at the first bad value,
 * whereas parseMcpConfig is lenient and replaces what it can't use. Neither touches its input;
 * they return a config for the store to keep.
 */
import { randomBytes } from 'node:crypto';
import {
  mcpPermissions,
  mcpPorts,
  type McpSettings,
  mcpToolModes,
  type McpToolset,
  mcpToolsets,
} from '../../bridge/mcp-operations.ts';

/** What is kept of the assistant server between two starts. */
export interface McpConfig extends McpSettings {
  /**
   * A file without this number is read as version 1. Any other number makes parseMcpConfig give up
   * on the whole file.
   */
  readonly schemaVersion: 1;
  /** What clients have to show. Empty until the service is first enabled. */
  readonly token: string;
  /** Newest first. */
  readonly copilotWorkspaces: readonly string[];
}

export const defaultMcpConfig: McpConfig = {
  schemaVersion: 1,
  enabled: false,
  port: 3921,
  permission: 'edit',
  toolsets: mcpToolsets,
  toolMode: 'full',
  experimental: false,
  token: '',
  copilotWorkspaces: [],
};

/** Who knows what a damaged file had allowed? */
export const cautiousMcpConfig: McpConfig = { ...defaultMcpConfig, permission: 'read' };

/**
 * 32 random bytes become 64 hex digits.
 */
export const generateMcpToken = (): string => randomBytes(32).toString('hex');

const maxWorkspaces = 20;

/**
 * Puts the folder in front before duplicates go, so a known one moves up: /b added to [/a, /b]
 * gives [/b, /a]. Past twenty, the one used longest ago is dropped.
 */
export const withWorkspace = (config: McpConfig, dir: string): McpConfig => ({
  ...config,
  copilotWorkspaces: firstOfEach([dir, ...config.copilotWorkspaces]).slice(0, maxWorkspaces),
});

/**
 * A Set keeps the order in which values first came, which is what makes "newest first" hold.
 */
const firstOfEach = <T>(items: readonly T[]): readonly T[] => [...new Set(items)];

type Rule = readonly [isValid: (value: unknown) => boolean, message: string];

const isBoolean = (value: unknown) => typeof value === 'boolean';
const isOneOf = (values: readonly string[]) => (value: unknown) =>
  values.some((known) => known === value);
/**
 * isInteger refuses strings, so "3921" is no port. The Number() calls are there for the type
 * checker.
 */
const isPort = (value: unknown) =>
  Number.isInteger(value) && Number(value) >= mcpPorts.min && Number(value) <= mcpPorts.max;

/**
 * The mapped type makes the compiler ask for a rule for each field of McpSettings. The rule for
 * toolsets compares lengths: an unknown or repeated name shortens the filtered list, and the value
 * is refused.
 */
const rules: { readonly [Field in keyof McpSettings]: Rule } = {
  enabled: [isBoolean, 'enabled must be a boolean'],
  port: [isPort, 'port must be an integer in 1024-65535'],
  permission: [isOneOf(mcpPermissions), 'invalid permission'],
  toolsets: [
    (value) => Array.isArray(value) && knownToolsets(value).length === value.length,
    'invalid toolsets',
  ],
  toolMode: [isOneOf(mcpToolModes), 'invalid toolMode'],
  experimental: [isBoolean, 'experimental must be a boolean'],
};

/**
 * Also fixes the order of checking, and so which error comes first. Token, folders and version are
 * not in it, so a patch can't set them.
 */
const fields = Object.keys(rules) as (keyof McpSettings)[];

const knownToolsets = (values: readonly unknown[]): readonly McpToolset[] =>
  firstOfEach(values.filter((value) => isOneOf(mcpToolsets)(value))) as McpToolset[];

/** Throws for the first setting that can't be. */
export function withSettings(config: McpConfig, patch: Partial<McpSettings>): McpConfig {
  // A field that is undefined counts as not given, and unknown keys are passed over.
  const given = fields.filter((field) => patch[field] !== undefined);
  for (const field of given) {
    const [isValid, message] = rules[field];
    if (!isValid(patch[field])) throw new Error(message);
  }
  const changed = { ...config, ...Object.fromEntries(given.map((field) => [field, patch[field]])) };
  // The token is made on first enabling and kept from then on, so turning the service off and on
  // again doesn't invalidate the clients' entries.
  return changed.enabled && !changed.token ? { ...changed, token: generateMcpToken() } : changed;
}

/** What can't be understood keeps its default; what had allowed something allows the least. */
export function parseMcpConfig(value: unknown): McpConfig {
  if (typeof value !== 'object' || value === null) return cautiousMcpConfig;
  const stored = value as Readonly<Record<string, unknown>>;
  if ((stored.schemaVersion ?? 1) !== 1) return cautiousMcpConfig;
  const { toolsets, permission, token, copilotWorkspaces } = stored;
  // Leaves out fields that are missing or break their rule; the defaults below fill the gaps.
  const understood = fields.filter((field) => rules[field][0](stored[field]));
  // Later spreads win, so their order matters. A stored permission first lowers the default 'edit'
  // to 'read', and is then put back if it is valid; "all" therefore ends as 'read'. A toolsets
  // list is filtered even if it broke the strict rule: ["design","x","design"] becomes ["design"],
  // and ["x"] becomes an empty list, not the full default.
  return {
    ...defaultMcpConfig,
    ...(permission !== undefined && { permission: 'read' }),
    ...Object.fromEntries(understood.map((field) => [field, stored[field]])),
    ...(Array.isArray(toolsets) && { toolsets: knownToolsets(toolsets) }),
    ...(typeof token === 'string' && { token }),
    ...(Array.isArray(copilotWorkspaces) && {
      copilotWorkspaces: firstOfEach(
        copilotWorkspaces.filter((dir) => typeof dir === 'string' && dir !== ''),
      ).slice(0, maxWorkspaces) as string[],
    }),
  };
}
