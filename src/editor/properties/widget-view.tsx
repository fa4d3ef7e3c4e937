import { isWidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetDef } from '../../model/widgets/widget-def.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { AlignToolbar } from './align-toolbar.tsx';
import { PropertyRows } from './rows/property-rows.tsx';
import { WidgetBasics } from './widget-basics.tsx';
import { widgetSections } from './widget-sections.ts';
import { WidgetStyle } from './widget-style.tsx';

export interface WidgetViewProps {
  readonly widget: WidgetNode;
  readonly def: WidgetDef;
}

export function WidgetView({ widget, def }: WidgetViewProps) {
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
