import { memo } from 'react';
import { shallow } from 'zustand/shallow';
import { findWidgetDef, isWidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { PreviewErrorBoundary } from './preview-error-boundary.tsx';
import { UnknownPreview } from './unknown-preview.tsx';
import { useWidgetLook } from './use-widget-look.ts';
import type { WidgetLook } from './widget-look.ts';
import { widgetPreviews } from './widget-previews.ts';
import './fonts/lvgl-symbols.css';

interface WidgetPreviewProps {
  readonly widget: WidgetNode;
}

/** Draws one widget at its place, without its children. */
export const WidgetPreview = memo(function WidgetPreview({ widget }: WidgetPreviewProps) {
  return (
    <PreviewErrorBoundary widget={widget}>
      <WidgetWithLook widget={widget} />
    </PreviewErrorBoundary>
  );
}, isDrawnAlike);

function WidgetWithLook({ widget }: WidgetPreviewProps) {
  return <DrawnWidget look={useWidgetLook(widget)} />;
}

const DrawnWidget = memo(function DrawnWidget({ look }: { readonly look: WidgetLook }) {
  const { type } = look.widget;
  // A project that was moved to another LVGL may have widgets that its product won't show.
  const isKnown = isWidgetType(type) && findWidgetDef(type, look.context.versionId);
  const Preview = isKnown ? widgetPreviews[type] : UnknownPreview;
  return <Preview widget={look.widget} look={look} />;
});

/** Every edit makes new records of all widgets around the edited one. */
function isDrawnAlike({ widget: before }: WidgetPreviewProps, { widget }: WidgetPreviewProps) {
  return before === widget || shallow(withoutChildren(before), withoutChildren(widget));
}

function withoutChildren(widget: WidgetNode): WidgetNode {
  return drawnByChildren.includes(widget.type) ? widget : { ...widget, children: noChildren };
}

/** What these draw depends on their children: scrollbars, and how low the buttons stand. */
const drawnByChildren = ['lv_list', 'lv_msgbox'];

const noChildren: WidgetNode['children'] = [];
