import { mcpPorts } from '../../bridge/mcp-operations.ts';

/** Nothing unless the text is a port that the server can take. */
export function parsePortInput(text: string): number | undefined {
  if (!/^\d+$/.test(text.trim())) return undefined;
  const port = Number(text);
  return port >= mcpPorts.min && port <= mcpPorts.max ? port : undefined;
}
