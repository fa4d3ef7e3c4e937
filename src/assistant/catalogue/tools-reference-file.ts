/** The build writes it beside the other texts for AI clients. */
export const toolsReferenceFileName = 'Tarnwick_MCP_Tools_Schema.json';
