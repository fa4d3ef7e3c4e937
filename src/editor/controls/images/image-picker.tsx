/*
 * A window for the look of a background image, opened and closed by its caller through `open`. Its
 * content is a component of its own that is mounted only while open, so each opening begins from
 * the look passed in. Changes collect in a draft through `tryOut`, and confirming hands over its
 * four parts as separate arguments.
 */
import { useTexts } from '../../i18n/texts.ts';
import { ColorField } from '../colors/color-field.tsx';
import { opacityPercent } from '../colors/color-values.ts';
import { OpacityBar } from '../colors/opacity-bar.tsx';
import { PropertyRow } from '../property-row.tsx';
import { type DraftListeners, useDraft } from '../use-draft.ts';
import { ImageBrowser } from './image-browser.tsx';
import { ImageCard } from './image-card.tsx';
import type { ImageLook } from './image-thumbnail.tsx';
import { ImageWindow } from './image-window.tsx';
import { relativeImagePath } from '../../../model/resources/relative-image-path.ts';

export interface ImagePickerProps extends ImageLook, DraftListeners<ImageLook> {
  readonly open: boolean;
  /**
   * Takes nothing but `false`: the picker can ask to be closed, not to be opened.
   */
  readonly onOpenChange: (open: false) => void;
  /**
   * The path is empty when the image was cleared; opacity and colour are passed all the same. Both
   * opacities are 0 to 255.
   */
  readonly onConfirm: (
    path: string,
    opacity: number,
    recolor: string,
    recolorOpacity: number,
  ) => void;
}

/** The window for a background image: which one, how opaque, and in which colour. */
export function ImagePicker({ open, onOpenChange, ...picker }: ImagePickerProps) {
  return open && <OpenImagePicker {...picker} onClose={() => onOpenChange(false)} />;
}

interface OpenImagePickerProps extends Omit<ImagePickerProps, 'open' | 'onOpenChange'> {
  readonly onClose: () => void;
}

function OpenImagePicker({
  image,
  imageOpa,
  recolor,
  recolorOpa,
  onConfirm,
  onClose,
  ...listeners
}: OpenImagePickerProps) {
  const t = useTexts();
  // The card of the current image shows this, and the draft starts from it, so both have the same
  // form of the path.
  const present = { image: relativeImagePath(image), imageOpa, recolor, recolorOpa };
  // The colour field is given only `onCommit` here, so a colour enters the draft, and with it the
  // new card, once it is committed there.
  const { draft, isDirty, tryOut } = useDraft<ImageLook>(present, listeners);
  return (
    <ImageWindow
      isDirty={isDirty}
      onConfirm={() => onConfirm(draft.image, draft.imageOpa, draft.recolor, draft.recolorOpa)}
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
          value={draft.recolor}
          alpha={draft.recolorOpa}
          onCommit={(color, opacity) => tryOut({ recolor: color, recolorOpa: opacity })}
        />
      </PropertyRow>
    </ImageWindow>
  );
}
