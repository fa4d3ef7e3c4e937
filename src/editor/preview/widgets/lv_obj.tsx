/*
 * Draws a plain container as nothing but its preview box.
 */
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function ContainerPreview({ look }: PreviewProps) {
  return <PreviewBox look={look} />;
}
