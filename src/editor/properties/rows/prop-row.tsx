/*
 * Shows one catalogue value as a labelled row: the editor for its type and, where it applies, a
 * reset button. Both write to the design store through the same function. `CatalogueProp` leads to
 * the same row from a bare property key.
 */
import type { ReactNode } from 'react';
import type { PropKey } from '../../../model/widgets/props-of.ts';
import type { PropDef } from '../../../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { ResetButton } from '../reset-button.tsx';
import { findPropDef, isPropChanged, propLabel, propValue } from './prop-values.ts';
import { PropertyEditor } from './property-editor.tsx';

export interface PropRowProps {
  readonly widget: WidgetNode;
  readonly def: PropDef;
}

interface PropRowOptions {
  /** Why the value can't be changed at present. */
  readonly lockedHint?: string;
  /** In place of the usual field. */
  readonly children?: ReactNode;
}

/** A value of the catalogue in a row of its own. */
export function PropRow({ widget, def, lockedHint, children }: PropRowProps & PropRowOptions) {
  const t = useTexts();
  // Even an empty hint locks the row; only leaving it out keeps it open.
  const isLocked = lockedHint !== undefined;
  // A locked row gets no button, since pressing it would change the value despite the lock.
  const hasReset = ['INT', 'COLOR'].includes(def.type) && !isLocked && isPropChanged(widget, def);
  const write = (value: PropValue) => design.setWidgetProperty(widget.id, def.key, value);
  // `children` replace the editor only; the label and the reset button stay, and the lock isn't
  // passed on to them.
  return (
    <PropertyRow label={t(propLabel(def))}>
      {children ?? (
        <PropertyEditor
          def={def}
          value={propValue(widget, def.key) ?? def.defaultValue}
          onChange={write}
          disabled={isLocked}
          title={lockedHint}
        />
      )}
      {hasReset && <ResetButton onClick={() => write(def.defaultValue)} />}
    </PropertyRow>
  );
}

/** The row of one property, for sections that pick single values. */
export function CatalogueProp({ widget, propertyKey }: CataloguePropProps) {
  // For a key that the type lacks this is undefined, and nothing is drawn.
  const def = findPropDef(widget.type, propertyKey);
  return def && <PropRow widget={widget} def={def} />;
}

interface CataloguePropProps {
  readonly widget: WidgetNode;
  readonly propertyKey: PropKey;
}
