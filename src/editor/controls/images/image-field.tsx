/*
 * A field for a single image path. Its button opens a window that works on its own copy of the
 * path, and `onChange` is called only through that window's confirmation.
 */
import { useState } from 'react';
import { relativeImagePath } from '../../../model/resources/relative-image-path.ts';
import { useTexts } from '../../i18n/texts.ts';
import { LastingWindow } from '../lasting-windows.tsx';
import { ImageBrowser } from './image-browser.tsx';
import { ImageButton } from './image-button.tsx';
import { ImageCard } from './image-card.tsx';
import { ImageWindow } from './image-window.tsx';

export interface ImageFieldProps {
  /** Below assets/images; empty for none. */
  readonly value: string;
  readonly onChange: (path: string) => void;
  readonly disabled?: boolean;
}

/** Shows an image of the project and opens the window in which another one is chosen. */
export function ImageField({ value, onChange, disabled }: ImageFieldProps) {
  const [isOpen, setIsOpen] = useState(false);
  // Both the button and the window start from this form of the path, so that opening the window
  // doesn't count as a change by itself.
  const image = relativeImagePath(value);
  // The window's content is mounted anew at each opening, so a choice that was not confirmed
  // doesn't come back.
  return (
    <>
      <ImageButton image={image} disabled={disabled} onClick={() => setIsOpen(true)} />
      <LastingWindow>
        {isOpen && (
          <ImageChoice present={image} onChange={onChange} onClose={() => setIsOpen(false)} />
        )}
      </LastingWindow>
    </>
  );
}

interface ImageChoiceProps {
  readonly present: string;
  readonly onChange: (path: string) => void;
  readonly onClose: () => void;
}

function ImageChoice({ present, onChange, onClose }: ImageChoiceProps) {
  const t = useTexts();
  const [chosen, setChosen] = useState(present);
  // Compared by value: going from `a.png` to `b.png` and back leaves nothing to confirm. Clearing
  // sets the empty string, which is passed on as none.
  return (
    <ImageWindow isDirty={chosen !== present} onConfirm={() => onChange(chosen)} onClose={onClose}>
      <ImageCard
        label={t('properties.imagePicker.selected')}
        look={{ image: chosen }}
        onClear={() => setChosen('')}
      />
      <ImageBrowser chosen={[chosen]} onPick={setChosen} />
    </ImageWindow>
  );
}
