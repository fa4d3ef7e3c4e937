import { type CSSProperties, memo, use } from 'react';
import type { Box } from '../../model/geometry/box.ts';
import { childArea } from '../../model/geometry/child-area.ts';
import { type ActiveSlots, shownChildren } from '../../model/geometry/paged-containers.ts';
import { hasHiddenFlag } from '../../model/geometry/render-list.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { textFonts } from '../state/text-fonts.ts';
import { useDesign } from '../state/use-design.ts';
import { BorderOnTop } from './border-on-top.tsx';
import { ChildScrollbars } from './child-scrollbars.tsx';
import { DrawnLater } from './drawn-later.tsx';
import { boxCss, drawnMargin } from './padded-boxes.ts';
import { textForChildren } from './preview-box.tsx';
import { PreviewErrorBoundary } from './preview-error-boundary.tsx';
import { opaToUnit } from './styles/css-colors.ts';
import { letterOpacity } from './styles/letter-opacity.ts';
import { ownTransform } from './styles/own-transform.ts';
import { OuterFont, useWidgetLook } from './use-widget-look.ts';
import type { WidgetLook } from './widget-look.ts';
import { WidgetPreview } from './widget-preview.tsx';

interface TreePreviewProps {
  readonly widgets: WidgetTree;
  readonly activeSlots: ActiveSlots;
  /** Where x 0, y 0 of the widgets lies. */
  readonly x?: number;
  readonly y?: number;
}

/** Draws widgets with all that lies in them, as LVGL does. */
export function TreePreview({ widgets, activeSlots, x = 0, y = 0 }: TreePreviewProps) {
  return widgets
    .filter((widget) => !widget.hidden)
    .map((widget) => (
      <PlacedPreview key={widget.id} widget={widget} activeSlots={activeSlots} x={x} y={y} />
    ));
}

interface PlacedPreviewProps {
  readonly widget: WidgetNode;
  readonly activeSlots: ActiveSlots;
  readonly x: number;
  readonly y: number;
}

const PlacedPreview = memo(function PlacedPreview(props: PlacedPreviewProps) {
  const { widget, activeSlots, x, y } = props;
  const children = shownChildren(widget, activeSlots);
  return (
    <div
      data-widget-offset={widget.id}
      data-offset-x={x}
      data-offset-y={y}
      style={{
        position: 'absolute',
        // A transform would make a thousand widgets a thousand drawing layers.
        left: x,
        top: y,
        opacity: hasHiddenFlag(widget) ? 0.65 : undefined,
      }}
    >
      <DrawnLater id={widget.id}>
        <div data-widget-preview={widget.id}>
          <WidgetPreview widget={widget} />
        </div>
        {children.length > 0 && (
          <PreviewErrorBoundary widget={widget}>
            <ContentPreview parent={widget} widgets={children} activeSlots={activeSlots} />
          </PreviewErrorBoundary>
        )}
      </DrawnLater>
    </div>
  );
});

interface ContentPreviewProps extends Pick<TreePreviewProps, 'widgets' | 'activeSlots'> {
  readonly parent: WidgetNode;
}

/** What lies in a widget turns and fades with it, and is cut off at its edges. */
function ContentPreview({ parent, widgets, activeSlots }: ContentPreviewProps) {
  const look = useWidgetLook(parent);
  const { resolution, versionId } = look.context;
  const area = childArea(parent, resolution, versionId, useDesign(textFonts));
  const { content, view } = area;
  const own = look.ownCss();
  const opacity = opaToUnit(look.value('opa'));
  const outerFont = use(OuterFont);
  return (
    <div
      style={{
        ...boxCss(parent),
        ...ownTransform(own),
        ...textForChildren(look, own),
        ...letterOpacity(look.traits, opacity),
        opacity,
      }}
    >
      <div style={{ ...boxCss(view), ...passedOpacity, ...cutCss(look, view) }}>
        <OuterFont value={look.value('text_font') ?? outerFont}>
          <TreePreview
            widgets={widgets}
            activeSlots={activeSlots}
            x={content.x - view.x}
            y={content.y - view.y}
          />
        </OuterFont>
      </div>
      <ChildScrollbars look={look} area={area} widgets={widgets} />
      <BorderOnTop look={look} style={filling} />
    </div>
  );
}

/** A property can't be made of itself, so one of the two is made of the other. */
const passedOpacity = { '--outer-opacity': 'var(--letter-opacity, 1)' } as CSSProperties;

const filling: CSSProperties = { position: 'absolute', inset: 0 };

/** What lies in an object inside them is cut off there, whatever the flags of the widget. */
const typesWithPages = ['lv_menu', 'lv_msgbox', 'lv_tabview', 'lv_tileview', 'lv_win'];

/** For thousands of widgets, a clip path would take the browser twice as long. */
function cutCss(look: WidgetLook, view: Box): CSSProperties | undefined {
  const { type, w, h, flags } = look.widget;
  const isWhole = view.w === w && view.h === h;
  const isRound = isWhole && look.value('clip_corner') === true;
  const cut = { overflow: 'clip', borderRadius: isRound ? look.number('radius') : undefined };
  if (!flags?.includes('overflow_visible') || typesWithPages.includes(type)) return cut;
  return look.traits.cutsOverflowAtShadow
    ? { ...cut, overflowClipMargin: drawnMargin(look) }
    : undefined;
}
