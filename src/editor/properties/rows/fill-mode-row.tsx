/*
 * Shows an image's fill mode as buttons. It reads and writes whichever property `def` names, so
 * widget types can share it, but the label is a fixed text, not that of `def`.
 */
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { ImageFillButtons } from '../../controls/images/image-fill-buttons.tsx';
import type { PropRowProps } from './prop-row.tsx';
import { propValue } from './prop-values.ts';

export function FillModeRow({ widget, def }: PropRowProps) {
  const t = useTexts();
  return (
    <PropertyRow label={t('properties.imageFillMode.label')}>
      <ImageFillButtons
        value={propValue(widget, def.key)}
        onChange={(mode) => design.setWidgetProperty(widget.id, def.key, mode)}
      />
    </PropertyRow>
  );
}
