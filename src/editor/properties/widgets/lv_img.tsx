import { useEffect } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { SliderInput } from '../../controls/slider-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { PropRow, type PropRowProps } from '../rows/prop-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ImageAngleRow(props: PropRowProps) {
  const lockedHint = useTransformLock(props.widget);
  return <PropRow {...props} lockedHint={lockedHint} />;
}

/** LVGL counts in 256ths, people in percent. */
export function ImageZoomRow(props: PropRowProps) {
  const { widget } = props;
  const lockedHint = useTransformLock(widget);
  return (
    <PropRow {...props} lockedHint={lockedHint}>
      <SliderInput
        from={10}
        to={800}
        min={0}
        unit="%"
        value={Math.round((propsOf(widget, 'lv_img').zoom / 256) * 100)}
        disabled={lockedHint !== undefined}
        title={lockedHint}
        onChange={(percent) =>
          design.setWidgetProperty(widget.id, 'zoom', Math.round((percent / 100) * 256))
        }
      />
    </PropRow>
  );
}

/** Where the image is turned and zoomed around. */
export function ImagePivotRow({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const isLocked = useTransformLock(widget) !== undefined;
  const { angle, zoom } = propsOf(widget, 'lv_img');
  const isTransformed = angle !== 0 || zoom !== 256;
  useEffect(() => {
    if (isLocked && isTransformed) design.resetImageTransform(widget.id);
  }, [isLocked, isTransformed, widget.id]);
  return (
    <NumbersRow
      widget={widget}
      label={t('properties.imgPivot')}
      numbers={[
        { key: 'pivot_x', letter: 'X' },
        { key: 'pivot_y', letter: 'Y' },
      ]}
    />
  );
}

/** Why the image can be neither turned nor zoomed. */
function useTransformLock(widget: WidgetNode): string | undefined {
  const t = useTexts();
  const { src } = propsOf(widget, 'lv_img');
  const format = useDesign(({ imageSettingsMap }) => imageSettingsMap[src]?.colorFormat);
  return format?.startsWith('INDEXED') ? t('properties.imgTransformUnsupportedFormat') : undefined;
}
