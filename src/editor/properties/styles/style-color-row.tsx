import { gradientStyleKeys } from '../../../model/styles/style-groups.ts';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { gradientToChanges } from '../../controls/colors/gradient-values.ts';
import { useTexts } from '../../i18n/texts.ts';
import { gradientEdit, readGradientSettings } from './gradient-styles.ts';
import { useStyleEditing } from './style-editing.ts';
import { StyleRow, StyleSource } from './style-row.tsx';

export interface StyleColorRowProps {
  readonly color: string;
  readonly opacity: string;
  readonly hasGradient?: boolean;
}

/** The canvas shows each colour that is tried out. */
export function StyleColorRow({ color, opacity, hasGradient = false }: StyleColorRowProps) {
  const t = useTexts();
  const { view, write, preview, endPreview } = useStyleEditing();
  const valuesOf = (chosen: string, alpha: number) => ({ [color]: chosen, [opacity]: alpha });
  return (
    <StyleRow
      label={t('event.styleLabels.color')}
      properties={[color]}
      resets={[color, opacity, ...(hasGradient ? gradientStyleKeys : [])]}
    >
      <StyleSource property={color}>
        <ColorField
          title={t(`event.styleProps.${color}`, { defaultValue: color })}
          value={String(view.value(color))}
          alpha={view.number(opacity, 255)}
          gradient={hasGradient ? readGradientSettings(view) : undefined}
          onPreview={(chosen, alpha, gradient) =>
            preview({ ...valuesOf(chosen, alpha), ...(gradient && gradientToChanges(gradient)) })
          }
          onPreviewEnd={endPreview}
          onCommit={(chosen, alpha, gradient) => {
            const { values, without } = gradientEdit(view, gradient);
            write({ ...valuesOf(chosen, alpha), ...values }, without);
          }}
        />
      </StyleSource>
    </StyleRow>
  );
}
