import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { BarIndicator, barValues } from './bar-indicator.tsx';
import { layoutBar } from './bar-layout.ts';

export function BarPreview({ widget, look }: PreviewProps) {
  const layout = layoutBar(
    widget,
    look.pads(),
    barValues(look, 'start_value'),
    look.context.versionId,
  );
  return (
    <PreviewBox look={look}>
      <BarIndicator look={look} layout={layout} />
    </PreviewBox>
  );
}
