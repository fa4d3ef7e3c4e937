import type { ReactNode } from 'react';
import './template-picture.css';

export interface TemplatePictureProps {
  readonly url?: string;
  /** Stands there while there is no picture. */
  readonly icon?: ReactNode;
}

/** What a template looks like, in a box of 4 to 3. */
export function TemplatePicture({ url, icon }: TemplatePictureProps) {
  return <span className="template-picture">{url ? <img src={url} alt="" /> : icon}</span>;
}
