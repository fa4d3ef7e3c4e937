/*
 * A button with a thumbnail, the path of the image or a text for none, and the opacity in percent
 * where one is given.
 */
import { type ComponentProps, useId } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { opacityPercent } from '../colors/color-values.ts';
import { useFieldName } from '../field-label.tsx';
import { ImageThumbnail, type ImageThumbnailProps } from './image-thumbnail.tsx';
import './image-button.css';

/**
 * The look is kept apart from the props of a button, so that only the latter are spread over the
 * DOM element.
 */
export type ImageButtonProps = Omit<ComponentProps<'button'>, keyof ImageThumbnailProps> &
  ImageThumbnailProps;

/** Shows an image with its path and opens whatever changes it. */
export function ImageButton({ image, imageOpa, recolor, recolorOpa, ...props }: ImageButtonProps) {
  const t = useTexts();
  const id = useId();
  const name = useFieldName(undefined, id);
  // The order matters: props of the caller may replace the `id` and the field's name, but not
  // `className`, which comes last.
  return (
    <button
      type="button"
      id={id}
      {...name}
      {...props}
      className={image ? 'field image-button' : 'field image-button inherited'}
    >
      <ImageThumbnail {...{ image, imageOpa, recolor, recolorOpa }} />
      <span className="cut" title={image}>
        {image || t('properties.resourcePicker.none')}
      </span>
      {image && imageOpa !== undefined && (
        <span className="muted">
          {t('colorPicker.opacityShort', { value: opacityPercent(imageOpa) })}
        </span>
      )}
    </button>
  );
}
