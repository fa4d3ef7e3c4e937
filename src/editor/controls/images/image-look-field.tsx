/*
 * Edits the look of a background image: its path, opacity and colour. The field shows the present
 * value and mounts a window that keeps a draft; picking, clearing and the opacity bar change that
 * draft through `tryOut`, and confirming hands the whole look to `onCommit`. A colour that is only
 * being previewed lies over the draft and enters it when the colour field commits it.
 */
import { useState } from 'react';
import { relativeImagePath } from '../../../model/resources/relative-image-path.ts';
import { useTexts } from '../../i18n/texts.ts';
import { isSameValue } from '../../state/same-value.ts';
import { ColorField } from '../colors/color-field.tsx';
import { opacityPercent } from '../colors/color-values.ts';
import { OpacityBar } from '../colors/opacity-bar.tsx';
import { LastingWindow } from '../lasting-windows.tsx';
import { PropertyRow } from '../property-row.tsx';
import { type DraftListeners, useDraft } from '../use-draft.ts';
import { ImageBrowser } from './image-browser.tsx';
import { ImageButton } from './image-button.tsx';
import { ImageCard } from './image-card.tsx';
import type { ImageLook } from './image-thumbnail.tsx';
import { ImageWindow } from './image-window.tsx';

export interface ImageLookFieldProps extends DraftListeners<ImageLook> {
  readonly value: ImageLook;
  readonly onCommit: (look: ImageLook) => void;
}

/** Shows a background image and opens its window: which one, how opaque, and in which colour. */
export function ImageLookField({ value, ...listeners }: ImageLookFieldProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <ImageButton
        {...value}
        title={t('properties.imagePicker.title')}
        onClick={() => setIsOpen(true)}
      />
      <LastingWindow>
        {isOpen && (
          <ImageLookWindow
            {...listeners}
            present={{ ...value, image: relativeImagePath(value.image) }}
            onClose={() => setIsOpen(false)}
          />
        )}
      </LastingWindow>
    </>
  );
}

interface ImageLookWindowProps extends Omit<ImageLookFieldProps, 'value'> {
  /**
   * What the draft starts from and is compared with. Its path has been through
   * `relativeImagePath`, unlike that of the field's `value`.
   */
  readonly present: ImageLook;
  readonly onClose: () => void;
}

function ImageLookWindow({ present, onCommit, onClose, ...listeners }: ImageLookWindowProps) {
  const t = useTexts();
  // `kept` is the draft without a previewed colour. The colour field gets its value from here, so
  // that its own previews don't change what it started from.
  const { draft: kept, tryOut } = useDraft(present, listeners);
  // Chosen in a window of its own that is still open, and part of what this one confirms.
  const [color, setColor] = useState<Pick<ImageLook, 'recolor' | 'recolorOpa'>>();
  // A preview wins over the kept colour: with `#000000` at 0 kept and `#ff0000` at 128 previewed,
  // the new card shows the latter, while image and opacity stay those of `kept`. Spreading
  // undefined adds nothing, so the end of a preview brings the kept colour back.
  const draft = { ...kept, ...color };
  // Both the check and the confirmation use the merged draft, so a colour still in preview counts
  // as a change and is committed with the rest.
  return (
    <ImageWindow
      isDirty={!isSameValue(draft, present)}
      onConfirm={() => onCommit(draft)}
      onClose={onClose}
    >
      <div className="image-cards">
        <ImageCard label={t('properties.imagePicker.current')} look={present} />
        <ImageCard
          label={t('properties.imagePicker.new')}
          look={draft}
          onClear={() => tryOut({ image: '' })}
        />
      </div>
      <ImageBrowser chosen={[draft.image]} onPick={(path) => tryOut({ image: path })} />
      <PropertyRow label={t('properties.imagePicker.opacity')}>
        <OpacityBar
          color="var(--accent)"
          value={draft.imageOpa}
          onChange={(opacity) => tryOut({ imageOpa: opacity })}
        />
        <output>{opacityPercent(draft.imageOpa)}%</output>
      </PropertyRow>
      <PropertyRow label={t('properties.imagePicker.recolor')}>
        <ColorField
          value={kept.recolor}
          alpha={kept.recolorOpa}
          onPreview={(recolor, recolorOpa) => setColor({ recolor, recolorOpa })}
          onPreviewEnd={() => setColor(undefined)}
          onCommit={(recolor, recolorOpa) => tryOut({ recolor, recolorOpa })}
        />
      </PropertyRow>
    </ImageWindow>
  );
}
