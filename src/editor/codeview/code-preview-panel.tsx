/*
 * Lays out the code view: the file list at the left, the open file with its tabs beside it, and a
 * notice while a jump is being located. useCodeRefresh drives it by regenerating the code when the
 * tab is shown, after edits and when custom files change. The results reach the parts through the
 * generatedCode store, while the open tabs and jump requests live in the design store.
 */
import { FileCode2 } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { EmptyState } from '../controls/empty-state.tsx';
import { ResizablePane } from '../controls/resizable-pane.tsx';
import { Spinner } from '../controls/spinner.tsx';
import { useTexts } from '../i18n/texts.ts';
import { designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { useDesign } from '../state/use-design.ts';
import { CodeFileList } from './code-file-list.tsx';
import { CodeTabBody } from './code-tab-body.tsx';
import { CodeTabStrip } from './code-tab-strip.tsx';
import type { CodeFolding } from './code-view.tsx';
import { generatedCode, isSameDesign, jumpToCode, refreshCode } from './generated-code.ts';
import { useCodeProblem } from './use-code-problem.ts';
import './code-preview-panel.css';

const leastTreeWidth = 120;
const leastCodeWidth = 200;

/** The C project that the design would become, with the user's own files, which are edited here. */
export function CodePreviewPanel() {
  useCodeRefresh();
  const panel = useRef<HTMLDivElement>(null);
  const [treeWidth, setTreeWidth] = useState(180);
  const resize = (width: number) => {
    // Leaves the code its least width: in a panel of 900 pixels the tree can grow to 700, and
    // dragging it to 50 stops at 120.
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

/** Long enough that typing a value makes the code once. */
const editPauseMs = 300;

/** A request is answered once, also when the page has been away meanwhile. */
let lastJumpToken = 0;

/** Keeps the code up to date for as long as the user looks at it. */
function useCodeRefresh(): void {
  const isShown = useDesign((state) => state.activeCenterTab === 'code');
  const filePath = useDesign((state) => state.projectFilePath);
  const jump = useDesign((state) => state.codeJumpRequest);
  useEffect(() => {
    // While another tab is in front nothing is subscribed, so edits there generate no code. Coming
    // back runs the effect again and refreshes at once.
    if (!isShown) return;
    void refreshCode();
    let pause: ReturnType<typeof setTimeout>;
    const unsubscribe = designStore.subscribe((state, previous) => {
      // The store also reports changes that leave the design as it is, and those must not start
      // the pause.
      if (isSameDesign(state, previous)) return;
      // Each edit restarts the pause, so the code is made 300 ms after the last one.
      clearTimeout(pause);
      pause = setTimeout(refreshCode, editPauseMs);
    });
    // Changed files refresh without a pause. There may be no host API, and then there is nothing
    // to unsubscribe later.
    const unfollow = hostApi()?.onCustomFilesChanged(() => void refreshCode());
    return () => {
      clearTimeout(pause);
      unsubscribe();
      unfollow?.();
    };
  }, [isShown, filePath]);
  useEffect(() => {
    // The effect also runs on mounting, when the store may still hold a request that was answered
    // before. The token tells it from a new one.
    if (!jump || jump.token === lastJumpToken) return;
    lastJumpToken = jump.token;
    jumpToCode(jump);
  }, [jump]);
}

function OpenFiles() {
  // Shared by the tab body, which takes it as its ref, and the strip, which thereby reaches the
  // folding of the file on screen.
  const folding = useRef<CodeFolding>(null);
  const { tabs, activePath } = useDesign((state) => state.codeTabs);
  const shownLines = useStore(generatedCode, (code) => code.shownLines);
  const problem = useStore(generatedCode, (code) => code.problem);
  const message = useCodeProblem();
  const active = tabs.find(({ relativePath }) => relativePath === activePath);
  // Without an open file the message fills the whole area; otherwise it appears above the code,
  // and only when there is a problem.
  if (!active) return <EmptyState icon={<FileCode2 size={24} />} text={message} />;
  // The path as key gives each file a fresh body, so no state carries over from the previous tab.
  // Lines to show are passed on only if they belong to this file.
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
