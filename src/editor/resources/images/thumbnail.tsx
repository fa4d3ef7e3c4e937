import { Image, ImageOff } from 'lucide-react';
import { useEffect } from 'react';
import { limitedTo } from '../../../base/limited.ts';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { hostApi } from '../../state/host-api.ts';
import { formatFileSize } from '../format-file-size.ts';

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

type ThumbnailFile = Pick<ResourceFile, 'absolutePath' | 'mtimeMs'>;

/** A small picture of an image file, with the size of the file's own. */
interface Thumbnail {
  readonly dataUrl: string;
  readonly width: number;
  readonly height: number;
}

/**
 * The small picture of a file. Nothing before the host has answered, and "unreadable" for a file
 * that is no image.
 */
function useThumbnail(file: ThumbnailFile): Thumbnail | 'unreadable' | undefined {
  const key = JSON.stringify([file.absolutePath, file.mtimeMs]);
  useEffect(() => {
    shown.set(key, (shown.get(key) ?? 0) + 1);
    return () => {
      const others = (shown.get(key) ?? 0) - 1;
      if (others > 0) shown.set(key, others);
      else shown.delete(key);
    };
  }, [key]);
  return useLoaded(thumbnails, [key], (name) => name).get(key);
}

/** How many places on the page show each of them. */
const shown = new Map<string, number>();

const inTurn = limitedTo(4);

/** Rows that only pass while the user scrolls ask for nothing. */
const restMs = 80;
const rest = () => new Promise((resolve) => setTimeout(resolve, restMs));

const thumbnails: PageCache<Thumbnail | 'unreadable'> = new PageCache(async (key) => {
  const known = thumbnails.peek(key);
  if (known) return known;
  await rest();
  return inTurn(async () => (shown.has(key) ? askThumbnail(key) : undefined));
}, 1000);

async function askThumbnail(key: string): Promise<Thumbnail | 'unreadable' | undefined> {
  const [path] = JSON.parse(key) as [string, number];
  const answer = await hostApi()?.imageGetThumbnailInfo(path, 64);
  return answer?.success && answer.dataUrl ? answer : 'unreadable';
}
