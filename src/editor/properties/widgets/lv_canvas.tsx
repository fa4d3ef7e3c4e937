import { ColorField } from '../../controls/colors/color-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { numberProp } from '../rows/prop-values.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** What the shapes are drawn on. */
export function CanvasFillSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, properties } = widget;
  return (
    <Section caption={t('properties.widgetProps')}>
      <PropertyRow label={t('properties.canvas.fillColor')}>
        <ColorField
          value={String(properties.bg_color ?? '#FFFFFF')}
          alpha={numberProp(widget, 'bg_opa', 255)}
          onCommit={(color, opacity) =>
            design.updateWidget(id, {
              properties: { ...properties, bg_color: color, bg_opa: opacity },
            })
          }
        />
      </PropertyRow>
    </Section>
  );
}
