// Functions that emit code give back its lines as they would stand at the left edge. Whoever puts
// them into a function or a block indents them.

export function indent(lines: readonly string[]): string[] {
  return lines.map((line) => (line.trim() ? `    ${line}` : line));
}

/** The lines in braces behind a head such as "if (list)". */
export function block(head: string, lines: readonly string[]): string[] {
  return [`${head} {`, ...indent(lines), '}'];
}

export function ifElse(condition: string, yes: readonly string[], no: readonly string[]): string[] {
  return [`if (${condition}) {`, ...indent(yes), '} else {', ...indent(no), '}'];
}

/** The text of a function body. */
export function bodyText(lines: readonly string[]): string {
  return indent(lines).join('\n');
}
