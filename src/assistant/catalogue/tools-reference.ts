import { clientToolSpecs } from './catalogue.ts';
import { type JsonSchema, toJsonSchema } from './json-schema.ts';

/** What clients may send, by tool name. Derived once: the tools never change. */
export const inputSchemas: ReadonlyMap<string, JsonSchema> = new Map(
  clientToolSpecs.map(({ name, args }) => [name, toJsonSchema(args)]),
);

export { toolsReferenceFileName } from './tools-reference-file.ts';

/** All that clients can call, for scripts and for those who write clients. */
export function toolsReference(): string {
  const tools = clientToolSpecs.map((tool) => ({
    name: tool.name,
    toolset: tool.toolset,
    permission: tool.permission,
    requiresPluginFeature: tool.requiresPluginFeature,
    description: tool.description,
    annotations: tool.annotations,
    inputSchema: inputSchemas.get(tool.name),
  }));
  return `${JSON.stringify({ tools }, null, 2)}\n`;
}
