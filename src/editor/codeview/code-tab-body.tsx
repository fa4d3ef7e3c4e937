import { FileWarning, FileX2 } from 'lucide-react';
import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import { fileNameOf } from '../../base/file-name.ts';
import { codeLanguageOf } from '../../model/code/highlight.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { Spinner } from '../controls/spinner.tsx';
import { useTexts } from '../i18n/texts.ts';
import { host, logFailure } from '../state/ask-host.ts';
import { type CodeTab, isEditable, isLargeCode } from '../state/code-tabs.ts';
import { design, designStore } from '../state/design-store.ts';
import { projectDirOf } from '../state/project-paths.ts';
import { type CodeFolding, CodeView, type CodeViewJump } from './code-view.tsx';
import { formatBytes } from './format-bytes.ts';

/** Longer texts are announced before they are drawn. */
const codeViewHeavyLimit = 64 * 1024;

export interface CodeTabBodyProps {
  readonly tab: CodeTab;
  readonly jump?: CodeViewJump;
  readonly ref?: Ref<CodeFolding>;
}

/** What an open file shows. */
export function CodeTabBody({ tab, jump, ref }: CodeTabBodyProps) {
  const t = useTexts();
  const { relativePath: path, content, baseline, deferredSize, isForcedOpen } = tab;
  const isLarge = isLargeCode(tab);
  const isToRead = deferredSize !== undefined && !isLarge && !tab.binary;
  useEffect(() => {
    if (isToRead) void forceOpen(tab);
  }, [isToRead, tab]);
  if (tab.binary) {
    return (
      <EmptyState
        icon={<FileX2 size={24} />}
        text={`${t('codePreview.binaryFile', { size: formatBytes(deferredSize ?? 0) })}\n${t('codePreview.binaryFileHint', { path })}`}
      />
    );
  }
  if (isLarge && !isForcedOpen) return <LargeFile tab={tab} />;
  if (isToRead && !isForcedOpen) return <Spinner text={t('codePreview.openingLarge')} />;
  const edit = (text: string) => design.changeCodeTabs({ type: 'edit', path, text });
  return (
    <DeferredRender
      heavy={content.length > codeViewHeavyLimit}
      name={fileNameOf(path)}
      size={content.length}
    >
      <CodeView
        ref={ref}
        code={content}
        language={isLarge ? 'plain' : codeLanguageOf(path)}
        {...(isEditable(tab) && !isLarge && { baseline, onChange: edit })}
        jump={jump}
      />
    </DeferredRender>
  );
}

function LargeFile({ tab }: { readonly tab: CodeTab }) {
  const t = useTexts();
  const [isReading, setIsReading] = useState(false);
  const { relativePath: path, deferredSize, content } = tab;
  const size = formatBytes(deferredSize ?? content.length);
  const open = async () => {
    setIsReading(true);
    await forceOpen(tab);
    setIsReading(false);
  };
  return (
    <EmptyState
      icon={<FileWarning size={24} />}
      text={`${t('codePreview.tooLarge', { size })}\n${t('codePreview.tooLargeHint', { path })}`}
    >
      <button type="button" className="btn" disabled={isReading} onClick={() => void open()}>
        {t(isReading ? 'codePreview.openingLarge' : 'codePreview.openAnyway')}
      </button>
    </EmptyState>
  );
}

async function forceOpen({ relativePath: path, deferredSize, content }: CodeTab): Promise<void> {
  const { projectFilePath } = designStore.getState();
  try {
    const text =
      deferredSize === undefined || !projectFilePath
        ? content
        : await host().codegenReadGeneratedFile(projectDirOf(projectFilePath), path);
    design.changeCodeTabs({ type: 'forceOpen', path, content: text });
  } catch (error) {
    logFailure('codePreview.openLargeFailed', errorText(error));
  }
}

interface DeferredRenderProps {
  /** Drawing takes long enough that the user should be told first. */
  readonly heavy: boolean;
  readonly name: string;
  readonly size: number;
  readonly children: ReactNode;
}

function DeferredRender({ heavy, name, size, children }: DeferredRenderProps) {
  const t = useTexts();
  const [isWaiting, setIsWaiting] = useState(heavy);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    // A task after the frame's callbacks comes when the notice is on the screen.
    const frame = requestAnimationFrame(() => {
      timer = setTimeout(() => setIsWaiting(false));
    });
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, []);
  if (!isWaiting) return children;
  return <Spinner text={t('codePreview.rendering', { name, size: formatBytes(size) })} />;
}
