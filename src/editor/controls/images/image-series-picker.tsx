/*
 * Collects several images in the order in which they are pressed and hands them over together. The
 * list is the only state; the numbered strip, the numbers in the browser and the count all follow
 * from it.
 */
import { useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { ImageBrowser } from './image-browser.tsx';
import { ImageThumbnail } from './image-thumbnail.tsx';
import { ImageWindow } from './image-window.tsx';

export interface ImageSeriesPickerProps {
  /** Gets the images in the order in which they were chosen. */
  readonly onConfirm: (paths: readonly string[]) => void;
  readonly onClose: () => void;
}

/** The window for several images at once, open for as long as it is mounted. */
export function ImageSeriesPicker({ onConfirm, onClose }: ImageSeriesPickerProps) {
  const t = useTexts();
  const [chosen, setChosen] = useState<readonly string[]>([]);
  // A second press takes an image out and the later ones move up: from a, b, c, pressing b leaves
  // a, c, and c turns from 3 to 2. Pressing b again puts it last. No path is in the list twice, as
  // the keys of the strip require.
  const pick = (path: string) =>
    setChosen(chosen.includes(path) ? chosen.filter((other) => other !== path) : [...chosen, path]);
  return (
    <ImageWindow isDirty={chosen.length > 0} onConfirm={() => onConfirm(chosen)} onClose={onClose}>
      <div className="image-series">
        {chosen.length === 0 && <p className="muted">{t('properties.imagePicker.multiHint')}</p>}
        {chosen.map((path, index) => (
          <span key={path} title={path}>
            <ImageThumbnail image={path} />
            <span className="image-number">{index + 1}</span>
          </span>
        ))}
      </div>
      <ImageBrowser chosen={chosen} isNumbered onPick={pick} />
      <div className="image-count">
        <span className="muted">
          {t('properties.imagePicker.selectedCount', { count: chosen.length })}
        </span>
        {chosen.length > 0 && (
          <button type="button" className="btn small" onClick={() => setChosen([])}>
            {t('properties.resourcePicker.none')}
          </button>
        )}
      </div>
    </ImageWindow>
  );
}
