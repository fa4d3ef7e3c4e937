import { Plus, X } from 'lucide-react';
import type { ListChange } from '../../../model/widgets/entry-numbers.ts';
import { shownButtonRows } from '../../../model/widgets/shown-entries.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';
import './lv_btnmatrix.css';

const newButton = 'Btn';

export function BtnMatrixEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const rows = shownButtonRows(widget);
  const write = (btnMatrixMap: typeof rows, change?: ListChange) =>
    design.setWidgetLists(widget.id, { btnMatrixMap }, change);
  return (
    <Section
      caption={t('properties.btnmatrix.title')}
      actions={
        <IconButton
          label={t('properties.btnmatrix.addRow')}
          onClick={() => write([...rows, [newButton]])}
        >
          <Plus size={16} />
        </IconButton>
      }
    >
      <ul className="list">
        {rows.map((buttons, index) => (
          <ButtonRow
            key={index}
            widget={widget}
            buttons={buttons}
            firstPlace={rows.slice(0, index).flat().length}
            least={rows.length === 1 ? 1 : 0}
            onChange={(next, change) =>
              write(next.length > 0 ? rows.with(index, next) : rows.toSpliced(index, 1), change)
            }
          />
        ))}
      </ul>
    </Section>
  );
}

interface ButtonRowProps {
  readonly widget: WidgetNode;
  readonly buttons: readonly string[];
  /** How many buttons stand in the rows above. */
  readonly firstPlace: number;
  readonly least: number;
  readonly onChange: (buttons: readonly string[], change?: ListChange) => void;
}

function ButtonRow({ widget, buttons, firstPlace, least, onChange }: ButtonRowProps) {
  const t = useTexts();
  return (
    <li>
      <div className="button-row">
        {buttons.map((text, index) => {
          const place = firstPlace + index;
          return (
            <div key={index}>
              <TranslatableInput
                widget={widget}
                field="btnMatrixMap"
                index={place}
                value={text}
                name={t('properties.btnmatrix.button', { place: place + 1 })}
                onChange={(next) => onChange(buttons.with(index, next))}
              />
              <IconButton
                label={t('properties.btnmatrix.removeButton')}
                className="small"
                disabled={buttons.length <= least}
                onClick={() => onChange(buttons.toSpliced(index, 1), { removed: place })}
              >
                <X size={12} />
              </IconButton>
            </div>
          );
        })}
      </div>
      <IconButton
        label={t('properties.btnmatrix.addButton')}
        onClick={() => onChange([...buttons, newButton], { inserted: firstPlace + buttons.length })}
      >
        <Plus size={14} />
      </IconButton>
    </li>
  );
}
