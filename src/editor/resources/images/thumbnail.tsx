import { Image, ImageOff } from 'lucide-react';
import { formatFileSize } from '../format-file-size.ts';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { type ThumbnailFile, useThumbnail } from './use-thumbnail.ts';

export function Thumbnail({ file, name }: { readonly file: ThumbnailFile; readonly name: string }) {
  const thumbnail = useThumbnail(file);
  const Icon = thumbnail === 'unreadable' ? ImageOff : Image;
  return (
    <span className="thumbnail resource-thumbnail">
      {typeof thumbnail === 'object' ? (
        <img src={thumbnail.dataUrl} alt={name} />
      ) : (
        <Icon size={16} aria-hidden />
      )}
    </span>
  );
}

/** "12.4 KB · 320×240" */
export function ImageSize({ file }: { readonly file: ResourceFile }) {
  const thumbnail = useThumbnail(file);
  const pixels = typeof thumbnail === 'object' ? ` · ${thumbnail.width}×${thumbnail.height}` : '';
  return (
    <span className="cut muted">
      {formatFileSize(file.sizeBytes)}
      {pixels}
    </span>
  );
}
