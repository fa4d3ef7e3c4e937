/*
 * Draws a project image as a CSS background with an optional layer of colour, or an icon while
 * there is no URL for it.
 */
import { ImageIcon } from 'lucide-react';
import { usePreviewImage } from '../../preview/images/use-preview-images.ts';
import { opaToUnit } from '../../preview/styles/css-colors.ts';
import './image-thumbnail.css';

export interface ImageLook {
  /** Below assets/images; empty for none. */
  readonly image: string;
  /** 0 to 255, like `recolorOpa`. */
  readonly imageOpa: number;
  readonly recolor: string;
  readonly recolorOpa: number;
}

export type ImageThumbnailProps = Pick<ImageLook, 'image'> & Partial<ImageLook>;

/** An image of the project in a box of any size. */
export function ImageThumbnail({
  image: path,
  imageOpa,
  recolor,
  recolorOpa = 0,
}: ImageThumbnailProps) {
  const image = usePreviewImage(path);
  const url = image && `url("${image.url}")`;
  // The image is also the mask of the colour, which so covers only what the image covers. As the
  // layer lies inside the faded element, the opacities multiply: one half each shows the colour at
  // a quarter.
  return (
    <span className="thumbnail">
      {url ? (
        <span style={{ backgroundImage: url, opacity: opaToUnit(imageOpa) }}>
          {recolorOpa > 0 && (
            <span
              style={{ maskImage: url, backgroundColor: recolor, opacity: opaToUnit(recolorOpa) }}
            />
          )}
        </span>
      ) : (
        <ImageIcon size={16} aria-hidden />
      )}
    </span>
  );
}
