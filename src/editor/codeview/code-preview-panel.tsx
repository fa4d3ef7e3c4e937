import { FileCode2 } from 'lucide-react';
import { useRef, useState } from 'react';
import { useStore } from 'zustand';
import { EmptyState } from '../controls/empty-state.tsx';
import { ResizablePane } from '../controls/resizable-pane.tsx';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { CodeFileList } from './code-file-list.tsx';
import { CodeTabBody } from './code-tab-body.tsx';
import { CodeTabStrip } from './code-tab-strip.tsx';
import type { CodeFolding } from './code-view.tsx';
import { generatedCode } from './generated-code.ts';
import { Spinner } from '../controls/spinner.tsx';
import { useCodeProblem } from './use-code-problem.ts';
import { useCodeRefresh } from './use-code-refresh.ts';
import './code-preview-panel.css';

const leastTreeWidth = 120;
const leastCodeWidth = 200;

/** The C project that the design would become, with the user's own files, which are edited here. */
export function CodePreviewPanel() {
  useCodeRefresh();
  const panel = useRef<HTMLDivElement>(null);
  const [treeWidth, setTreeWidth] = useState(180);
  const resize = (width: number) => {
    const widest = (panel.current?.clientWidth ?? 0) - leastCodeWidth;
    setTreeWidth(Math.min(Math.max(width, leastTreeWidth), widest));
  };
  return (
    <div ref={panel} className="code-preview">
      <ResizablePane sash="right" size={treeWidth} onResize={resize}>
        <CodeFileList />
      </ResizablePane>
      <OpenFiles />
      <Locating />
    </div>
  );
}

function OpenFiles() {
  const folding = useRef<CodeFolding>(null);
  const { tabs, activePath } = useDesign((state) => state.codeTabs);
  const shownLines = useStore(generatedCode, (code) => code.shownLines);
  const problem = useStore(generatedCode, (code) => code.problem);
  const message = useCodeProblem();
  const active = tabs.find(({ relativePath }) => relativePath === activePath);
  if (!active) return <EmptyState icon={<FileCode2 size={24} />} text={message} />;
  return (
    <div className="code-open">
      <CodeTabStrip folding={folding} />
      {problem && (
        <p role="alert" className="code-problem error">
          {message}
        </p>
      )}
      <CodeTabBody
        key={active.relativePath}
        ref={folding}
        tab={active}
        jump={shownLines?.path === active.relativePath ? shownLines : undefined}
      />
    </div>
  );
}

function Locating() {
  const t = useTexts();
  const isLocating = useStore(generatedCode, (code) => code.jump !== undefined);
  return (
    isLocating && (
      <div className="code-locating">
        <Spinner text={t('codePreview.locating')} />
      </div>
    )
  );
}
