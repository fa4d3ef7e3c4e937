import { minLinePoints, shownLinePoints } from '../../../model/widgets/line-points.ts';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { PointsEditor } from '../drawings/points-editor.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function LinePointsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const points = shownLinePoints(widget);
  return (
    <PointsEditor
      title={t('properties.line.points')}
      points={points}
      onChange={(linePoints) => design.setWidgetLists(widget.id, { linePoints })}
      newPoint={points.at(-1) ?? { x: 0, y: 0 }}
      least={minLinePoints}
    />
  );
}
