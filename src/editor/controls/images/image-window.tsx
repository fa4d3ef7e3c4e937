/*
 * A draft window with the title, texts and sizes shared by the windows that choose images.
 */
import type { ReactNode } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { DraftWindow, type DraftWindowProps } from '../draft-window.tsx';
import './image-window.css';

export interface ImageWindowProps extends Pick<
  DraftWindowProps,
  'isDirty' | 'onConfirm' | 'onClose'
> {
  readonly children: ReactNode;
}

/** The window in which images of the project are chosen. */
export function ImageWindow({ children, ...props }: ImageWindowProps) {
  const t = useTexts();
  // The height starts at its minimum of 670, so it can only grow from there, while the width of
  // 620 may shrink to 500.
  return (
    <DraftWindow
      {...props}
      title={t('properties.imagePicker.title')}
      texts="properties.imagePicker"
      initialWidth={620}
      initialHeight={670}
      minWidth={500}
      minHeight={670}
      maxWidthRatio={0.85}
      maxHeightRatio={0.85}
    >
      <div className="image-window">{children}</div>
    </DraftWindow>
  );
}
