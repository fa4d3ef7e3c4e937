/*
 * Edits the colour, font and alignment of text. Each control shows the value that the StyleView
 * resolves and writes its choice back under a single style key. The font picker can also lead to a
 * typography, which goes to the design store and not through the style.
 */
import { AlignCenter, AlignLeft, AlignRight } from 'lucide-react';
import { ChoiceButtons } from '../../../controls/choice-buttons.tsx';
import { TypographyPicker } from '../../../controls/fonts/typography-picker.tsx';
import { PropertyRow } from '../../../controls/property-row.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { design } from '../../../state/design-store.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StyleRow, StyleSource } from '../style-row.tsx';

export function TextGroup() {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  return (
    <>
      <StyleColorRow color="text_color" opacity="text_opa" />
      <PropertyRow label={t('event.styleLabels.font')}>
        <StyleSource property="text_font">
          <TypographyPicker
            value={view.value('text_font')}
            onChange={(font) => write({ text_font: font })}
            onFollow={design.focusTypography}
          />
        </StyleSource>
      </PropertyRow>
      <TextAlignRow />
    </>
  );
}

/**
 * The value is what the style stores, while the text is the last part of the dictionary key for
 * the button's title.
 */
const aligns = [
  { value: 'LEFT', text: 'left', Icon: AlignLeft },
  { value: 'CENTER', text: 'center', Icon: AlignCenter },
  { value: 'RIGHT', text: 'right', Icon: AlignRight },
] as const;

function TextAlignRow() {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  // Picks the alignment to show for a widget whose style names none of the three.
  const isCentred = ['lv_btn', 'lv_imgbtn'].includes(view.widget.widgetType);
  // Gives undefined for an unset alignment and also for a stored one that has no button here.
  const shown = aligns.find(({ value }) => value === view.value('text_align'))?.value;
  // The fallback is only shown, not written: without a value an lv_btn has the centre button
  // marked and an lv_label the left one, and the style stays unset until a click.
  return (
    <StyleRow label={t('event.styleProps.text_align')} properties={['text_align']}>
      <StyleSource property="text_align">
        <ChoiceButtons
          value={shown ?? (isCentred ? 'CENTER' : 'LEFT')}
          onChange={(align) => write({ text_align: align })}
          options={aligns.map(({ value, text, Icon }) => ({
            value,
            label: <Icon size={14} />,
            title: t(`event.styleAlignOptions.${text}`),
          }))}
        />
      </StyleSource>
    </StyleRow>
  );
}
