import { useVirtualizer } from '@tanstack/react-virtual';
import { memo, useMemo, useRef, useState } from 'react';
import type { FileDiffEntry } from '../../bridge/codegen-operations.ts';
import {
  changeStartRows,
  diffContextRows,
  foldUnchangedRows,
} from '../../model/code/diff-display.ts';
import {
  changedSpans,
  type DiffLine,
  diffLines,
  type DiffRow,
  type Span,
} from '../../model/code/line-diff.ts';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';

/** One file before and after, side by side. Only the rows in sight are drawn. */
export function FileDiffPane({ file }: { readonly file: FileDiffEntry }) {
  const t = useTexts();
  const { relativePath: path, omitted, oldContent = '', newContent = '' } = file;
  const rows = useMemo(() => diffLines(oldContent, newContent), [oldContent, newContent]);
  const starts = useMemo(() => new Set(changeStartRows(rows)), [rows]);
  const [expanded, setExpanded] = useState<ReadonlySet<number>>(new Set());
  const items = useMemo(() => foldUnchangedRows(rows, diffContextRows, expanded), [rows, expanded]);
  const fontFamily = useDesign((state) => state.codePreviewFontFamily);
  const fontSize = useDesign((state) => state.codePreviewFontSize);
  const list = useRef<HTMLDivElement>(null);
  // eslint-disable-next-line react-hooks/incompatible-library -- no compiler memoizes this page
  const virtualizer = useVirtualizer({
    count: items.length,
    getScrollElement: () => list.current,
    estimateSize: () => Math.round(fontSize * 1.6),
    overscan: 15,
    scrollPaddingStart: topMargin,
  });
  if (omitted) return <p className="diff-omitted muted">{t('codeDiff.tooLarge', { path })}</p>;

  const startItems = items.flatMap((item, index) =>
    item.type === 'row' && starts.has(item.index) ? index : [],
  );
  const goTo = (direction: 'next' | 'previous') => {
    const view = list.current?.scrollTop ?? 0;
    const distance = (item: number) => (virtualizer.measurementsCache[item]?.start ?? 0) - view;
    const target =
      direction === 'next'
        ? startItems.find((item) => distance(item) > topMargin)
        : startItems.findLast((item) => distance(item) < -topMargin);
    if (target !== undefined) virtualizer.scrollToIndex(target, { align: 'start' });
  };
  return (
    <section className="diff-pane">
      <header>
        <span className="cut" title={path}>
          {path}
        </span>
        <span className="hint">{t('codeDiff.blockCount', { count: starts.size })}</span>
        <button
          type="button"
          className="btn small"
          disabled={starts.size === 0}
          onClick={() => goTo('previous')}
        >
          {t('codeDiff.prevChange')}
        </button>
        <button
          type="button"
          className="btn small"
          disabled={starts.size === 0}
          onClick={() => goTo('next')}
        >
          {t('codeDiff.nextChange')}
        </button>
      </header>
      <div className="diff-sides hint">
        <span>{t('codeDiff.before')}</span>
        <span>{t('codeDiff.after')}</span>
      </div>
      <div ref={list} className="diff-rows" tabIndex={0} style={{ fontFamily, fontSize }}>
        <div style={{ height: virtualizer.getTotalSize() }}>
          {virtualizer.getVirtualItems().map(({ index, start }) => {
            const item = items[index];
            return (
              item && (
                <div
                  key={item.type === 'gap' ? item.gapId : item.index}
                  ref={virtualizer.measureElement}
                  data-index={index}
                  className="diff-item"
                  style={{ transform: `translateY(${start}px)` }}
                >
                  {item.type === 'gap' ? (
                    <button
                      type="button"
                      onClick={() => setExpanded(new Set([...expanded, item.gapId]))}
                    >
                      {t('codeDiff.expandUnchanged', { count: item.hidden })}
                    </button>
                  ) : (
                    <DiffRowView row={item.row} />
                  )}
                </div>
              )
            );
          })}
        </div>
      </div>
    </section>
  );
}

/** A change that was gone to stands this far below the upper edge. */
const topMargin = 8;

const DiffRowView = memo(({ row }: { readonly row: DiffRow }) => {
  const isChanged = row.kind !== 'equal';
  const [removed, added] = changedSpans(row);
  return (
    <div className="diff-row">
      <DiffCell line={row.left} tone={isChanged ? 'removed' : undefined} mark={removed} />
      <DiffCell line={row.right} tone={isChanged ? 'added' : undefined} mark={added} />
    </div>
  );
});

interface DiffCellProps {
  readonly line?: DiffLine;
  readonly tone?: 'added' | 'removed';
  readonly mark?: Span;
}

function DiffCell({ line, tone, mark: [start, end] = [0, 0] }: DiffCellProps) {
  if (!line) return <span className="diff-cell missing" />;
  const { no, text } = line;
  return (
    <span className={`diff-cell ${tone ?? ''}`}>
      <small>{no}</small>
      <code>
        {end > start ? (
          <>
            {text.slice(0, start)}
            <mark>{text.slice(start, end)}</mark>
            {text.slice(end)}
          </>
        ) : (
          text || '\u00A0'
        )}
      </code>
    </span>
  );
}
