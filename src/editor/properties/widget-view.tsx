/*
 * Builds the property panel of the selected widget, from its general rows through those of its
 * type down to its styles. The definition supplies the plain property rows and picks the extra
 * sections, while the widget itself supplies the values. Everything below the toolbar is mounted
 * anew when another widget is selected, so local state in the rows doesn't pass from one widget to
 * the next.
 */
import { barcodeLengthAxis } from '../../model/widgets/barcode-size.ts';
import { isWidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetDef } from '../../model/widgets/widget-def.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { AlignToolbar } from './align-toolbar.tsx';
import { WidgetIdentity } from './identity/widget-identity.tsx';
import { FlagsRow } from './rows/flags-row.tsx';
import { GeometryRows } from './rows/geometry-rows.tsx';
import { CatalogueProp } from './rows/prop-row.tsx';
import { PropertyRows } from './rows/property-rows.tsx';
import { widgetSections } from './widget-sections.ts';
import { WidgetStyle } from './widget-style.tsx';

export interface WidgetViewProps {
  readonly widget: WidgetNode;
  readonly def: WidgetDef;
}

export function WidgetView({ widget, def }: WidgetViewProps) {
  // The check narrows the type so that the table can be indexed. A type outside the catalogue gets
  // no extra sections but keeps all the other rows. The list is fixed for a type, which is why an
  // index is enough as a key below.
  const sections = isWidgetType(def.type) ? widgetSections[def.type] : [];
  return (
    <>
      <AlignToolbar />
      {/* A text that is still being typed when another widget is selected belongs to this one. */}
      <div key={widget.id}>
        <WidgetBasics widget={widget} />
        <PropertyRows widget={widget} def={def} />
        {sections.map((Section, index) => (
          <Section key={index} widget={widget} />
        ))}
        <WidgetStyle widget={widget} />
      </div>
    </>
  );
}

/** What every widget has, and the scrollbars of those that scroll. */
function WidgetBasics({ widget }: { readonly widget: WidgetNode }) {
  const t = useTexts();
  const { id, type, properties, flags } = widget;
  // Undefined leaves both axes open to editing; for a barcode the object has one entry, named by
  // the axis that is locked.
  const fixed =
    type === 'lv_barcode'
      ? { [barcodeLengthAxis(properties)]: t('properties.barcode.lengthLocked') }
      : undefined;
  return (
    <>
      <WidgetIdentity widget={widget} />
      <GeometryRows
        box={widget}
        fixed={fixed}
        onChange={(side, pixels) =>
          design.updateWidget(id, { [side]: pixels }, { mergeKey: `${id}:geom:${side}` })
        }
      />
      <FlagsRow flags={flags} onChange={(chosen) => design.updateWidget(id, { flags: chosen })} />
      <CatalogueProp widget={widget} propertyKey="scrollbar_mode" />
    </>
  );
}
