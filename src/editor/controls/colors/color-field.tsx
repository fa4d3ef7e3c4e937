import { useState } from 'react';
import { readColor } from '../../../model/styles/read-color.ts';
import { useTexts } from '../../i18n/texts.ts';
import { DraftWindow } from '../draft-window.tsx';
import { LastingWindow } from '../lasting-windows.tsx';
import { useDraft } from '../use-draft.ts';
import { ColorButton } from './color-button.tsx';
import type { ColorGradient } from './color-gradient.ts';
import { type ColorDraft, ColorPicker } from './color-picker.tsx';

export interface ColorFieldProps extends ColorListeners {
  readonly value: string;
  /** 0 to 255. Absent for what is always opaque. */
  readonly alpha?: number;
  /** Absent where a gradient can't be drawn. */
  readonly gradient?: ColorGradient;
  readonly disabled?: boolean;
  readonly title?: string;
}

interface ColorListeners {
  readonly onChange?: (color: string) => void;
  /** Gets the confirmed colour, with everything that the user chose. */
  readonly onCommit?: ColorListener;
  /** Gets every colour that is tried out. */
  readonly onPreview?: ColorListener;
  /** Nothing is tried out any more, whatever the user decided. */
  readonly onPreviewEnd?: () => void;
}

export type ColorListener = (color: string, opacity: number, gradient?: ColorGradient) => void;

/** Shows a colour and opens the window in which it is chosen. */
export function ColorField({
  value,
  alpha,
  gradient,
  disabled,
  title,
  ...listeners
}: ColorFieldProps) {
  const [isOpen, setIsOpen] = useState(false);
  const color = (readColor(value) ?? '#000000').toUpperCase();
  return (
    <>
      <ColorButton
        {...{ color, gradient, disabled, title }}
        opacity={alpha}
        onClick={() => setIsOpen(true)}
      />
      <LastingWindow>
        {isOpen && (
          <ColorWindow
            {...listeners}
            present={{ color, opacity: alpha ?? 255, gradient }}
            onClose={() => setIsOpen(false)}
          />
        )}
      </LastingWindow>
    </>
  );
}

interface ColorWindowProps extends ColorListeners {
  readonly present: ColorDraft;
  readonly onClose: () => void;
}

function ColorWindow({ present, onClose, ...listeners }: ColorWindowProps) {
  const t = useTexts();
  const tell = (listener: ColorListener | undefined) => (draft: ColorDraft) =>
    listener?.(draft.color, draft.opacity, draft.gradient);
  const { draft, isDirty, tryOut } = useDraft(present, {
    onPreview: tell(listeners.onPreview),
    onPreviewEnd: listeners.onPreviewEnd,
  });
  return (
    <DraftWindow
      title={t('colorPicker.title')}
      texts="colorPicker"
      initialWidth={680}
      initialHeight={520}
      minWidth={500}
      minHeight={480}
      isDirty={isDirty}
      onConfirm={() => {
        // What the field shows may be inherited, and would no longer follow its source.
        if (!isDirty) return;
        listeners.onChange?.(draft.color);
        tell(listeners.onCommit)(draft);
      }}
      onClose={onClose}
    >
      <ColorPicker draft={draft} present={present} onChange={tryOut} />
    </DraftWindow>
  );
}
