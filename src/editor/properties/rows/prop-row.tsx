import type { ReactNode } from 'react';
import { findWidgetDef } from '../../../model/widgets/widget-catalogue.ts';
import type { PropDef } from '../../../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { ResetButton } from '../reset-button.tsx';
import { isPropChanged, propValue, widgetPropDefault } from './prop-values.ts';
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
  const { id, type } = widget;
  const isLocked = lockedHint !== undefined;
  const hasReset = ['INT', 'COLOR'].includes(def.type) && !isLocked && isPropChanged(widget, def);
  const write = (value: PropValue) => design.setWidgetProperty(id, def.key, value);
  return (
    <PropertyRow label={t(def.label as TextKey)}>
      {children ?? (
        <PropertyEditor
          def={def}
          value={propValue(widget, def)}
          onChange={write}
          disabled={isLocked}
          title={lockedHint}
        />
      )}
      {hasReset && <ResetButton onClick={() => write(widgetPropDefault(type, def))} />}
    </PropertyRow>
  );
}

/** The same for sections, which pick single values. */
export function CatalogueProp({ widget, propertyKey }: CataloguePropProps) {
  const versionId = useDesign((state) => state.kzProject?.lvglVersion);
  const def = findWidgetDef(widget.type, versionId)?.props.find(({ key }) => key === propertyKey);
  return def && <PropRow widget={widget} def={def} />;
}

interface CataloguePropProps {
  readonly widget: WidgetNode;
  readonly propertyKey: string;
}
