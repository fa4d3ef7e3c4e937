import {
  type MouseEvent,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { toggled } from '../../base/lists.ts';
import { findFoldRanges, visibleLines } from '../../model/code/fold-ranges.ts';
import {
  type CodeLanguage,
  createHighlighter,
  type HighlightedLine,
} from '../../model/code/highlight.ts';
import type { MenuEntry } from '../controls/command.ts';
import { ContextMenu } from '../controls/context-menu.tsx';
import { openDialog } from '../controls/open-dialog.tsx';
import { useTexts } from '../i18n/texts.ts';
import { PreferencesDialog } from '../preferences/preferences-dialog.tsx';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { useCodeColors } from './code-colors.ts';
import { CodeField } from './code-field.tsx';
import { CodeRow } from './code-row.tsx';
import { useRowsInView } from './use-rows-in-view.ts';
import './code-view.css';

export interface CodeViewProps {
  readonly code: string;
  readonly language: CodeLanguage;
  /** Marks the lines that differ from it. */
  readonly baseline?: string;
  /** For a text that can be edited. */
  readonly onChange?: (text: string) => void;
  readonly jump?: CodeViewJump;
  readonly ref?: Ref<CodeFolding>;
}

/** Brings lines to the middle of the view and marks them. They are counted from 0. */
export interface CodeViewJump {
  readonly line: number;
  readonly endLine?: number;
  /** Another one for each jump. */
  readonly token: number;
}

export interface CodeFolding {
  readonly foldAll: () => void;
  readonly unfoldAll: () => void;
}

/**
 * A text with its colours, line numbers and folds. Only the lines in sight are drawn; over them
 * lies a text field with all of them, in which the user selects, copies and types.
 */
export function CodeView({ code, language, baseline, onChange, jump, ref }: CodeViewProps) {
  const t = useTexts();
  const scroller = useRef<HTMLDivElement>(null);
  const [menu, setMenu] = useState<{ readonly x: number; readonly y: number }>();
  const metrics = useCodeMetrics();
  const lines = useHighlightedLines(code, language);
  const { ranges, folded, fold, shown, marked } = useLook(code, language, lines, jump);
  const rowCount = shown?.length ?? lines.length;
  const rowsInView = useRowsInView(scroller, metrics.lineHeight, rowCount);
  useZoom(scroller);
  useLayoutEffect(() => {
    const row = marked && (shown?.indexOf(marked.line) ?? marked.line);
    const view = scroller.current;
    if (row === undefined || !view) return;
    view.scrollTop = (row + 0.5) * metrics.lineHeight - view.clientHeight / 2;
    // eslint-disable-next-line react-hooks/exhaustive-deps -- only a new jump scrolls
  }, [marked?.token]);

  const folding: CodeFolding = {
    foldAll: () => fold(new Set(ranges.keys())),
    unfoldAll: () => fold(nothingFolded),
  };
  useImperativeHandle(ref, () => folding);
  const toggleFold = ({ target }: MouseEvent) => {
    const button = (target as Element).closest<HTMLElement>('[data-fold]');
    if (button) fold(toggled(folded, Number(button.dataset.fold)));
  };

  const baselineLines = useMemo(() => baseline?.split('\n'), [baseline]);
  const columns = useMemo(
    () => lines.reduce((widest, line) => Math.max(widest, line.columns), 0),
    [lines],
  );
  // In large steps: with another width all lines of the text field are laid out anew.
  const widthInSteps = Math.ceil((columns + 12) / 50) * 50;
  const visibleText = useMemo(
    () => (shown ? shown.map((index) => lines[index]?.text).join('\n') : code),
    [shown, lines, code],
  );
  return (
    <>
      <div
        ref={scroller}
        className="code-view"
        style={metrics.style}
        onClick={toggleFold}
        onContextMenu={(event) => {
          event.preventDefault();
          setMenu({ x: event.clientX, y: event.clientY });
        }}
      >
        <div
          className="code-text"
          style={{
            width: `calc(var(--text-left) + ${widthInSteps}ch)`,
            height: rowCount * metrics.lineHeight,
          }}
        >
          {language !== 'plain' && (
            <>
              <CodeField
                text={code}
                label={t('codePreview.editArea')}
                isHidden={shown !== undefined}
                onChange={onChange}
              />
              {shown && <CodeField text={visibleText} label={t('codePreview.editArea')} />}
            </>
          )}
          <div className="code-rows">
            {rowsInView.map((index) => {
              const number = shown?.[index] ?? index;
              const line = lines[number];
              const isChanged = onChange && baselineLines && baselineLines[number] !== line?.text;
              return (
                line && (
                  <CodeRow
                    key={number}
                    number={number}
                    top={index * metrics.lineHeight}
                    tokens={line.tokens}
                    isMarked={isMarked(number, marked)}
                    isChanged={isChanged}
                    fold={ranges.has(number) ? (folded.has(number) ? 'closed' : 'open') : undefined}
                  />
                )
              );
            })}
          </div>
        </div>
      </div>
      {menu && (
        <ContextMenu {...menu} entries={viewMenu(folding)} onClose={() => setMenu(undefined)} />
      )}
    </>
  );
}

function useHighlightedLines(code: string, language: CodeLanguage): readonly HighlightedLine[] {
  const colors = useCodeColors();
  const [highlight] = useState(createHighlighter);
  return useMemo(() => highlight(code, language, colors), [highlight, code, language, colors]);
}

interface Look {
  readonly code: string;
  /** The lines that stay of closed folds. */
  readonly folded: ReadonlySet<number>;
  readonly marked?: CodeViewJump;
}

const nothingFolded: ReadonlySet<number> = new Set();

/** How the user looks at one text: what is folded, and marked. With another text it begins anew. */
function useLook(
  code: string,
  language: CodeLanguage,
  lines: readonly HighlightedLine[],
  jump: CodeViewJump | undefined,
) {
  const settledLines = useSettled(lines);
  const ranges = useMemo(
    () =>
      findFoldRanges(
        settledLines.map(({ tokens }) => tokens),
        language,
      ),
    [settledLines, language],
  );
  const [look, setLook] = useState<Look>({ code, folded: nothingFolded, marked: jump });
  const [lastToken, setLastToken] = useState(jump?.token);
  const { folded, marked } = look.code === code ? look : { folded: nothingFolded };
  if (jump && jump.token !== lastToken) {
    setLastToken(jump.token);
    const stillFolded = [...folded].filter(
      (start) => !isBetween(jump.line, start + 1, ranges.get(start)),
    );
    setLook({ code, folded: new Set(stillFolded), marked: jump });
  }
  useEffect(() => {
    if (!marked) return;
    const unmark = () => setLook((last) => ({ ...last, marked: undefined }));
    window.addEventListener('pointerdown', unmark, { once: true, capture: true });
    return () => window.removeEventListener('pointerdown', unmark, { capture: true });
  }, [marked]);
  /** The lines in sight. Absent while nothing is folded. */
  const shown = useMemo(
    () => (folded.size > 0 ? visibleLines(lines.length, ranges, folded) : undefined),
    [lines, ranges, folded],
  );
  const fold = (starts: ReadonlySet<number>) => setLook({ code, folded: starts, marked });
  return { ranges, folded, fold, shown, marked };
}

const isBetween = (line: number, first: number, last = -1): boolean =>
  first <= line && line <= last;

const isMarked = (line: number, marked?: CodeViewJump): boolean =>
  marked !== undefined && isBetween(line, marked.line, Math.max(marked.line, marked.endLine ?? 0));

const typingPauseMs = 150;

/** The value as it was before the user began to type, until there is a pause. */
function useSettled<Value>(value: Value): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), typingPauseMs);
    return () => clearTimeout(timer);
  }, [value]);
  return settled;
}

/** All sizes follow from that of the font. */
function useCodeMetrics() {
  const family = useDesign((state) => state.codePreviewFontFamily);
  const size = useDesign((state) => state.codePreviewFontSize);
  const scale = size / 12;
  const lineHeight = Math.round(size * 1.67);
  const style = {
    fontFamily: family,
    fontSize: size,
    lineHeight: `${lineHeight}px`,
    '--line-height': `${lineHeight}px`,
    '--number-width': `${Math.round(40 * scale)}px`,
    '--fold-width': `${Math.round(16 * scale)}px`,
  };
  return { lineHeight, style };
}

/** With Ctrl, the wheel changes the size of the font. */
function useZoom(scroller: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const view = scroller.current;
    const zoom = (event: WheelEvent) => {
      if (!event.ctrlKey) return;
      event.preventDefault();
      const { codePreviewFontSize } = designStore.getState();
      design.setCodePreviewFontSize(codePreviewFontSize - Math.sign(event.deltaY));
    };
    // React's own listener couldn't keep the page from being zoomed.
    view?.addEventListener('wheel', zoom, { passive: false });
    return () => view?.removeEventListener('wheel', zoom);
  }, [scroller]);
}

function viewMenu({ foldAll, unfoldAll }: CodeFolding): readonly MenuEntry[] {
  return [
    { id: 'code.foldAll', label: 'codePreview.foldAll', run: foldAll },
    { id: 'code.unfoldAll', label: 'codePreview.unfoldAll', run: unfoldAll },
    {
      id: 'code.fontSettings',
      label: 'codePreview.fontSettings',
      run: () => openDialog(PreferencesDialog, { tab: 'codePreview' }),
    },
  ];
}
