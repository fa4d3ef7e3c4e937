import { useTexts } from '../../i18n/texts.ts';
import { ImageThumbnail, type ImageThumbnailProps } from './image-thumbnail.tsx';

export interface ImageCardProps {
  readonly label: string;
  readonly look: ImageThumbnailProps;
  /** Marks the image that is being chosen, and offers to have none. */
  readonly onClear?: () => void;
}

/** An image in a size at which one can judge it. */
export function ImageCard({ label, look, onClear }: ImageCardProps) {
  const t = useTexts();
  const none = t('properties.resourcePicker.none');
  return (
    <figure className={onClear ? 'image-card chosen' : 'image-card'}>
      <figcaption>
        <span className="muted">{label}</span>
        <span className="cut" title={look.image}>
          {look.image || none}
        </span>
        {onClear && look.image && (
          <button type="button" className="btn small" onClick={onClear}>
            {none}
          </button>
        )}
      </figcaption>
      <ImageThumbnail {...look} />
    </figure>
  );
}
