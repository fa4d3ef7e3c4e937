/*
 * Shows the code behind the chosen tab of a widget's card, with line numbers and colours, and lets
 * the user copy it or open it in the code view. The tabs carry locations, not text: linesAt cuts
 * the lines out of the generated files when a tab is shown. The bar stays visible when the snippet
 * is folded, so copying and opening work then too.
 */
import { Check, ChevronDown, ChevronRight, Copy, FileCode2 } from 'lucide-react';
import { useMemo, useState } from 'react';
import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { highlightC } from '../../model/code/highlight.ts';
import { ChoiceButtons } from '../controls/choice-buttons.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { useCopy } from '../controls/use-copy.ts';
import { useTexts } from '../i18n/texts.ts';
import type { CodeLocation } from '../preview/widget-code.ts';
import { design } from '../state/design-store.ts';
import { useCodeColors } from './code-colors.ts';
import { CodeLine } from './code-line.tsx';

/** A piece of code that the card shows. */
export interface CodeCardTab {
  readonly key: string;
  readonly label: string;
  readonly kind: 'definition' | 'callback';
  /**
   * Counts from 0 within its kind, and goes with the kind into the jump request.
   */
  readonly index: number;
  readonly location: CodeLocation;
}

export interface CodeCardSnippetsProps {
  readonly widgetId: string;
  readonly files: readonly GeneratedFile[];
  readonly tabs: readonly CodeCardTab[];
  readonly fill: boolean;
}

/**
 * Limits what is drawn, not what is copied: of a block of 60 lines, 40 are shown with a note
 * below, and the copy button takes all 60.
 */
const shownLines = 40;

export function CodeCardSnippets({ widgetId, files, tabs, fill }: CodeCardSnippetsProps) {
  const t = useTexts();
  const colors = useCodeColors();
  const { copied, copy } = useCopy<'block'>();
  const [isExpanded, setIsExpanded] = useState(true);
  const [chosen, setChosen] = useState<string>();
  // The chosen key may be missing once the widget or its code has changed; the first tab then
  // takes over.
  const tab = tabs.find(({ key }) => key === chosen) ?? tabs[0];
  // Folding the snippet or copying it leaves files and tabs as they are, so the file isn't split
  // again for that.
  const block = useMemo(() => (tab ? linesAt(files, tab.location) : []), [files, tab]);
  // Stands after the hooks, which must run on every render. Nothing is drawn without tabs, or when
  // the file or its lines can't be found.
  if (!tab || block.length === 0) return null;
  const { kind, index, location } = tab;
  const lines = highlightC(block.slice(0, shownLines).join('\n'), colors);
  return (
    <div className="code-card-snippets" data-fill={fill || undefined}>
      <div className="code-card-bar">
        <button
          type="button"
          className="code-card-toggle"
          aria-expanded={isExpanded}
          onClick={() => setIsExpanded(!isExpanded)}
        >
          {isExpanded ? <ChevronDown size={14} /> : <ChevronRight size={14} />}
          {t('codeNav.card.snippet')}
        </button>
        <IconButton
          label={t(copied ? 'codeNav.card.copied' : 'codeNav.card.copySnippet')}
          className="small"
          onClick={() => void copy('block', block.join('\n'))}
        >
          {copied ? <Check size={12} /> : <Copy size={12} />}
        </IconButton>
        <IconButton
          label={t('codeNav.card.openInCode')}
          className="small"
          onClick={() => design.jumpToWidgetCode(widgetId, kind, index)}
        >
          <FileCode2 size={12} />
        </IconButton>
      </div>
      {isExpanded && (
        <>
          <ChoiceButtons
            value={tab.key}
            options={tabs.map(({ key, label }) => ({ value: key, label: <code>{label}</code> }))}
            onChange={setChosen}
          />
          <div className="code-card-code" tabIndex={0}>
            {lines.map((tokens, offset) => (
              <div key={offset}>
                <small>{location.line + offset}</small>
                <code>
                  <CodeLine tokens={tokens} />
                </code>
              </div>
            ))}
          </div>
          {block.length > shownLines && (
            <p className="code-card-note hint">{t('codeNav.card.truncated')}</p>
          )}
        </>
      )}
    </div>
  );
}

function linesAt(
  files: readonly GeneratedFile[],
  { relativePath, line, endLine = line }: CodeLocation,
): readonly string[] {
  const file = files.find((other) => other.relativePath === relativePath);
  // Lines count from 1 and endLine is included: 5 to 7 becomes slice(4, 7). Without endLine the
  // result is a single line. Splitting at both kinds of line ending keeps carriage returns out of
  // the text.
  return file?.content.split(/\r?\n/).slice(line - 1, endLine) ?? [];
}
