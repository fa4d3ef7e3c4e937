import { X } from 'lucide-react';
import {
  type KeyboardEvent,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import type { Size } from '../../model/geometry/box.ts';
import { useTexts } from '../i18n/texts.ts';
import { boxBesideField } from './beside-field.ts';
import { IconButton } from './icon-button.tsx';
import { DialogAround } from './open-dialog.tsx';
import { isEscape } from './pressed-key.ts';
import { takeFocus } from './take-focus.ts';
import { useKeptState } from './use-kept-state.ts';
import { WindowFrame } from './window-frame.tsx';
import { centred } from './window-placement.ts';

export interface FloatingWindowProps {
  readonly open: boolean;
  /** The user closes the window. */
  readonly onOpenChange: (open: false) => void;
  /** Brings back the last size of a window that has been away from the page meanwhile. */
  readonly name?: string;
  readonly title: ReactNode;
  readonly children?: ReactNode;
  readonly footer?: ReactNode;
  readonly className?: string;
  readonly initialWidth?: number;
  readonly initialHeight?: number;
  readonly minWidth?: number;
  readonly minHeight?: number;
  /** Shares of the page that resizing can reach. */
  readonly maxWidthRatio?: number;
  readonly maxHeightRatio?: number;
  /**
   * The window belongs to the field that has the focus, and opens there instead of in the middle.
   */
  readonly isBesideField?: boolean;
  /** Another value brings the focus back in: the window has been opened anew for something else. */
  readonly opening?: number;
}

/**
 * The window of most dialogs, pickers and editors. The rest of the page stays usable. It opens in
 * the size that the user last gave it, smaller only to leave in sight what it changes, and takes
 * the focus. Escape closes it while the focus is inside.
 */
export function FloatingWindow({
  open,
  name,
  initialWidth = 500,
  initialHeight = 380,
  ...props
}: FloatingWindowProps) {
  const [size, setSize] = useKeptState(name && `size of ${name}`, {
    w: initialWidth,
    h: initialHeight,
  });
  if (!open) return null;
  return createPortal(<OpenWindow {...props} size={size} onResize={setSize} />, document.body);
}

interface OpenWindowProps extends Omit<FloatingWindowProps, 'open' | 'name'> {
  readonly size: Size;
  readonly onResize: (size: Size) => void;
}

function OpenWindow({
  onOpenChange,
  className = '',
  minWidth = 400,
  minHeight = 200,
  maxWidthRatio = 0.8,
  maxHeightRatio = 0.7,
  isBesideField = false,
  opening,
  size,
  onResize,
  ...frame
}: OpenWindowProps) {
  const t = useTexts();
  const [box, setBox] = useState(() => {
    const least = { w: Math.min(size.w, minWidth), h: Math.min(size.h, minHeight) };
    const middle = centred(size, { w: window.innerWidth, h: window.innerHeight });
    return (isBesideField && boxBesideField([size, least])) || { ...middle, ...size };
  });
  const frameRef = useRef<HTMLElement>(null);
  const dialog = useContext(DialogAround);
  useLayoutEffect(() => startInside(frameRef.current), [opening, dialog?.openings]);
  const closeOnEscape = (press: KeyboardEvent) => {
    // An open list takes the key for itself.
    if (!isEscape(press) || press.defaultPrevented) return;
    // The press goes on to the window that this one was opened from.
    press.preventDefault();
    onOpenChange(false);
  };
  return (
    <WindowFrame
      {...frame}
      ref={frameRef}
      onKeyDown={closeOnEscape}
      className={dialog?.isQuestion === false ? `${className} beside-work` : className}
      size={box}
      limits={{ minWidth, minHeight, maxWidthRatio, maxHeightRatio }}
      place={box}
      onMove={(place) => setBox((last) => ({ ...last, ...place }))}
      onResize={(changed) => {
        setBox((last) => ({ ...last, ...changed }));
        onResize(changed);
      }}
      titleButton={
        <IconButton label={t('common.close')} onClick={() => onOpenChange(false)}>
          <X size={14} />
        </IconButton>
      }
    />
  );
}

/**
 * Puts the focus into the first field, which can be marked where another control stands before it,
 * or else on the main button below. What is still empty takes it itself.
 */
function startInside(frame: HTMLElement | null): () => void {
  const first = ['[data-first-field]', focusable, '.window-footer .primary'].map((part) =>
    frame?.querySelector<HTMLElement>(part),
  );
  return takeFocus(frame, first.find(Boolean) ?? frame);
}

/** What can take the focus: of several tabs the chosen one. */
const focusable = [
  'input',
  'textarea',
  '[aria-selected="true"]',
  'button:not([role="tab"])',
  '[tabindex="0"]',
]
  .map((element) => `.window-body ${element}:not(:disabled)`)
  .join();
