import { ownValue } from '../../../base/own-value.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { CanvasShape } from '../../../model/widgets/widget-lists.ts';
import { ColorSwatch } from '../../controls/colors/color-button.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { ListEditor } from '../../controls/list-editor.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { opaToUnit } from '../../preview/styles/css-colors.ts';
import { design } from '../../state/design-store.ts';
import { CanvasShapeEditor } from '../drawings/canvas-shape-editor.tsx';
import { canvasShapeTypes, shapeTypeOrder } from '../drawings/canvas-shape-types.ts';
import { createCanvasShape } from '../drawings/canvas-shapes.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** What the shapes are drawn on. */
export function CanvasFillSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, properties } = widget;
  const { bg_color: color, bg_opa: opacity } = propsOf(widget, 'lv_canvas');
  return (
    <Section caption={t('properties.widgetProps')}>
      <PropertyRow label={t('properties.canvas.fillColor')}>
        <ColorField
          value={color}
          alpha={opacity}
          onCommit={(bg_color, bg_opa) =>
            design.updateWidget(id, {
              properties: { ...properties, bg_color, bg_opa },
            })
          }
        />
      </PropertyRow>
    </Section>
  );
}

/** What is drawn on a canvas once, from the bottom up. */
export function CanvasShapesEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <ListEditor<CanvasShape>
      title={t('properties.canvas.shapes')}
      items={widget.canvasShapes ?? []}
      onChange={(canvasShapes) => design.setWidgetLists(widget.id, { canvasShapes })}
      adders={shapeTypeOrder.map((type) => {
        const { addLabel, Icon } = canvasShapeTypes[type];
        return {
          label: t(addLabel),
          icon: <Icon size={16} />,
          create: () => createCanvasShape(type),
        };
      })}
      removeLabel={t('common.delete')}
      emptyText={t('properties.canvas.empty')}
      opensNewEntry
      entryWindow={{
        title: ({ type }) => {
          const known = ownValue(canvasShapeTypes, type);
          return known ? t(known.label) : type;
        },
        initialWidth: 340,
        initialHeight: 480,
        minWidth: 300,
        minHeight: 320,
        children: ({ item, replace }) => <CanvasShapeEditor shape={item} onChange={replace} />,
      }}
    >
      {({ item: { type, color, opacity }, index }) => (
        <>
          <ColorSwatch paint={{ background: color, opacity: opaToUnit(opacity) }} />
          {/* Files may hold types that nobody knows. */}
          {`${ownValue(canvasShapeTypes, type)?.namePrefix ?? type}_${index}`}
        </>
      )}
    </ListEditor>
  );
}
