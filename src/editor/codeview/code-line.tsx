import { memo } from 'react';
import type { CodeToken } from '../../model/code/highlight.ts';

/** A line of code in its colours. */
export const CodeLine = memo(({ tokens }: { readonly tokens: readonly CodeToken[] }) =>
  tokens.length === 0
    ? '\u00A0'
    : joinColors(tokens).map(({ text, color }, index) => (
        <span key={index} style={{ color }}>
          {text}
        </span>
      )),
);

/** Neighbours of one colour are drawn as one. */
function joinColors(tokens: readonly CodeToken[]): readonly CodeToken[] {
  const joined: CodeToken[] = [];
  for (const token of tokens) {
    const last = joined.at(-1);
    if (last?.color === token.color)
      joined[joined.length - 1] = { ...last, text: last.text + token.text };
    else joined.push(token);
  }
  return joined;
}
