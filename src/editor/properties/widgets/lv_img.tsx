import { useEffect } from 'react';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { SliderInput } from '../../controls/slider-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { NumbersRow } from '../rows/numbers-row.tsx';
import { PropRow, type PropRowProps } from '../rows/prop-row.tsx';
import { numberProp } from '../rows/prop-values.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

export function ImageAngleRow(props: PropRowProps) {
  const lockedHint = useTransformLock(props.widget);
  return <PropRow {...props} lockedHint={lockedHint} />;
}

/** LVGL counts in 256ths, people in percent. */
export function ImageZoomRow(props: PropRowProps) {
  const { widget, def } = props;
  const lockedHint = useTransformLock(widget);
  return (
    <PropRow {...props} lockedHint={lockedHint}>
      <SliderInput
        from={10}
        to={800}
        min={0}
        unit="%"
        value={Math.round((numberProp(widget, def.key, 256) / 256) * 100)}
        disabled={lockedHint !== undefined}
        title={lockedHint}
        onChange={(percent) =>
          design.setWidgetProperty(widget.id, def.key, Math.round((percent / 100) * 256))
        }
      />
    </PropRow>
  );
}

/** Where the image is turned and zoomed around. */
export function ImagePivotRow({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const isLocked = useTransformLock(widget) !== undefined;
  const isTransformed =
    numberProp(widget, 'angle', 0) !== 0 || numberProp(widget, 'zoom', 256) !== 256;
  useEffect(() => {
    if (isLocked && isTransformed) design.resetImageTransform(widget.id);
  }, [isLocked, isTransformed, widget.id]);
  return (
    <NumbersRow
      widget={widget}
      label={t('properties.imgPivot')}
      numbers={[
        { key: 'pivot_x', letter: 'X', defaultValue: 0 },
        { key: 'pivot_y', letter: 'Y', defaultValue: 0 },
      ]}
    />
  );
}

/** Why the image can be neither turned nor zoomed. */
function useTransformLock({ properties }: WidgetNode): string | undefined {
  const t = useTexts();
  const format = useDesign(
    ({ imageSettingsMap }) => imageSettingsMap[String(properties.src)]?.colorFormat,
  );
  return format?.startsWith('INDEXED') ? t('properties.imgTransformUnsupportedFormat') : undefined;
}
