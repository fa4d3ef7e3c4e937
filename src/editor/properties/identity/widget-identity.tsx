import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { UiIdInfo, useUiId } from '../../controls/ui-id-info.tsx';
import { VarNameEditor } from './var-name-editor.tsx';

/** A widget's name, and the names that follow from it in the generated code. */
export function WidgetIdentity({ widget }: { readonly widget: WidgetNode }) {
  const info = useUiId('widgetId', widget.id);
  return (
    <>
      <VarNameEditor key={widget.id} widget={widget} hasUiId={info.identity !== undefined} />
      <UiIdInfo {...info} />
    </>
  );
}
