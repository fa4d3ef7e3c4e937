/*
 * Shows the rows that don't depend on a widget's type: identity, geometry, flags and scrollbar
 * mode. Geometry and flags are written straight into the design under the widget's id.
 */
import { barcodeLengthAxis } from '../../model/widgets/barcode-size.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { WidgetIdentity } from './identity/widget-identity.tsx';
import { FlagsRow } from './rows/flags-row.tsx';
import { GeometryRows } from './rows/geometry-rows.tsx';
import { CatalogueProp } from './rows/prop-row.tsx';

/** What every widget has, and the scrollbars of those that scroll. */
export function WidgetBasics({ widget }: { readonly widget: WidgetNode }) {
  const t = useTexts();
  const { id, type, properties, flags } = widget;
  // A barcode's length can't be set by hand, so that one axis is passed with the text that
  // explains why. Which axis it is depends on the barcode's properties.
  const fixed =
    type === 'lv_barcode'
      ? { [barcodeLengthAxis(properties)]: t('properties.barcode.lengthLocked') }
      : undefined;
  // The merge key joins id and side, so repeated changes to one side share a key while another
  // side or widget has a different one.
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
