import { propsOf } from '../../../model/widgets/props-of.ts';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { PropRowProps } from '../rows/prop-row.tsx';
import { TextPropRow } from '../rows/text-prop-row.tsx';

/** The symbol at the end of the closed list, with the switch for marking the chosen option. */
export function DropdownSymbolRow(props: PropRowProps) {
  const t = useTexts();
  const { widget } = props;
  return (
    <TextPropRow {...props}>
      <LabeledSwitch
        aria-label={t('properties.dropdownSelectedHighlight')}
        title={t('properties.dropdownSelectedHighlight')}
        checked={propsOf(widget, 'lv_dropdown').selected_highlight}
        onCheckedChange={(isOn) => design.setWidgetProperty(widget.id, 'selected_highlight', isOn)}
      />
    </TextPropRow>
  );
}
