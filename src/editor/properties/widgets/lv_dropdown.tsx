import { LabeledSwitch } from '../../controls/switches.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { PropRowProps } from '../rows/prop-row.tsx';
import { TextPropRow } from '../rows/text-prop-row.tsx';

/** The symbol at the end of the closed list, with the switch for marking the chosen option. */
export function DropdownSymbolRow(props: PropRowProps) {
  const t = useTexts();
  const { id, properties } = props.widget;
  return (
    <TextPropRow {...props}>
      <LabeledSwitch
        aria-label={t('properties.dropdownSelectedHighlight')}
        title={t('properties.dropdownSelectedHighlight')}
        checked={properties.selected_highlight === true}
        onCheckedChange={(isOn) => design.setWidgetProperty(id, 'selected_highlight', isOn)}
        onLabel={t('common.on')}
        offLabel={t('common.off')}
      />
    </TextPropRow>
  );
}
