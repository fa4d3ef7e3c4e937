import { ChevronDown, ChevronRight } from 'lucide-react';
import { memo } from 'react';
import type { CodeToken } from '../../model/code/highlight.ts';
import { useTexts } from '../i18n/texts.ts';
import { CodeLine } from './code-line.tsx';

export interface CodeRowProps {
  /** Counted from 0. */
  readonly number: number;
  readonly top: number;
  readonly tokens: readonly CodeToken[];
  readonly isMarked?: boolean;
  readonly isChanged?: boolean;
  /** For the first line of a block. */
  readonly fold?: 'open' | 'closed';
}

/** A line with its number and its fold. Typing draws only those anew that have changed. */
export const CodeRow = memo(({ number, top, tokens, isMarked, isChanged, fold }: CodeRowProps) => (
  <div
    className="code-row"
    style={{ top }}
    data-marked={isMarked || undefined}
    data-changed={isChanged || undefined}
  >
    <span className="code-gutter">
      <span className="code-number">{number + 1}</span>
      {fold && <FoldButton line={number} isClosed={fold === 'closed'} />}
    </span>
    <code>
      <CodeLine tokens={tokens} />
      {fold === 'closed' && <span className="muted">⋯</span>}
    </code>
  </div>
));

/** The view hears of the press, so that the row needs no function of its own. */
function FoldButton({ line, isClosed }: { readonly line: number; readonly isClosed: boolean }) {
  const t = useTexts();
  const label = t(isClosed ? 'codePreview.unfold' : 'codePreview.fold');
  return (
    <button
      type="button"
      className="code-fold"
      data-fold={line}
      aria-expanded={!isClosed}
      aria-label={label}
      title={label}
    >
      {isClosed ? <ChevronRight size="1em" /> : <ChevronDown size="1em" />}
    </button>
  );
}
