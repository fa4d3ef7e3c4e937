import { propsOf } from '../../../model/widgets/props-of.ts';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** What the shapes are drawn on. */
export function CanvasFillSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, properties } = widget;
  const { bg_color: color, bg_opa: opacity } = propsOf(widget, 'lv_canvas');
  return (
    <Section caption={t('properties.widgetProps')}>
      <PropertyRow label={t('properties.canvas.fillColor')}>
        <ColorField
          value={color}
          alpha={opacity}
          onCommit={(bg_color, bg_opa) =>
            design.updateWidget(id, {
              properties: { ...properties, bg_color, bg_opa },
            })
          }
        />
      </PropertyRow>
    </Section>
  );
}
