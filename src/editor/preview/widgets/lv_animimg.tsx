/*
 * Plays the frames of an animated image by a timer that counts ticks, or shows a placeholder while
 * the current frame has no image. Frames without an image path are dropped first, so the duration
 * is shared by the rest.
 */
import { useEffect, useState } from 'react';
import { framesOf } from '../../../model/widgets/lv_animimg.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { ImageLayer } from '../images/image-layer.tsx';
import { ImagePlaceholder } from '../images/image-placeholder.tsx';
import { imagePath } from '../images/shown-images.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function AnimatedImagePreview({ widget, look }: PreviewProps) {
  const frames = framesOf(widget).filter(imagePath);
  const { duration } = propsOf(widget, 'lv_animimg');
  // 1000 ms for 4 frames make 250 each, and never less than 50. Without frames the quotient isn't
  // finite, but then no timer starts.
  const frame = useFrameIndex(frames.length, Math.max(50, Math.round(duration / frames.length)));
  const image = look.image(frames[frame]);
  if (!image)
    return <ImagePlaceholder look={look} text={look.context.t('canvas.previewAnimImage')} />;
  return (
    <PreviewBox look={look}>
      <ImageLayer look={look} url={image.url} />
    </PreviewBox>
  );
}

function useFrameIndex(count: number, frameMs: number): number {
  const [ticks, setTicks] = useState(0);
  useEffect(() => {
    if (count < 2) return;
    const timer = setInterval(() => setTicks((passed) => passed + 1), frameMs);
    return () => clearInterval(timer);
  }, [count, frameMs]);
  // The ticks go on when the number of frames changes; the remainder keeps the index in range.
  return count > 0 ? ticks % count : 0;
}
