import { type ReactNode, useEffect, useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { formatBytes } from './format-bytes.ts';
import { Spinner } from '../controls/spinner.tsx';

export interface DeferredRenderProps {
  /** Drawing takes long enough that the user should be told first. */
  readonly heavy: boolean;
  readonly name: string;
  readonly size: number;
  readonly children: ReactNode;
}

export function DeferredRender({ heavy, name, size, children }: DeferredRenderProps) {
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
