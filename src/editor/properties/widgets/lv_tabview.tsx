import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { EnumRow } from '../rows/enum-row.tsx';
import { NumbersRow } from '../rows/numbers-row.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

export function TabviewSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <Section caption={t('properties.widgetProps')}>
      <EnumRow
        widget={widget}
        propertyKey="dir"
        label={t('properties.tabview.position')}
        options={{
          TOP: t('properties.tabview.positionTop'),
          BOTTOM: t('properties.tabview.positionBottom'),
          LEFT: t('properties.tabview.positionLeft'),
          RIGHT: t('properties.tabview.positionRight'),
        }}
      />
      <NumbersRow
        widget={widget}
        label={t('properties.tabview.tabSize')}
        numbers={[{ key: 'tab_size', min: 1, max: 1000 }]}
      />
    </Section>
  );
}
