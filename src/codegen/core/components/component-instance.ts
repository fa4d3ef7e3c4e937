import { findComponentById } from '../../../model/components/component-def.ts';
import { componentSymbol } from '../../../model/components/component-names.ts';
import { overridableValueKind } from '../../../model/components/overridable-props.ts';
import type { GeneralChange } from '../../../model/events/event-action.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import { widgetFlags } from '../c/object-flags.ts';
import { buttonLabelIndex, emitValueChanges, setButtonText } from '../events/content-changes.ts';
import { emitGeneralChanges } from '../events/general-changes.ts';
import { emitWidgetOperation } from '../events/widget-operations.ts';
import { textExpr } from '../languages/text-expressions.ts';
import { emitTranslatedTextSetter, translatableTexts } from '../languages/text-setters.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { emitWidgetStyles } from '../styles/emit-widget-styles.ts';
import { emitButtonLabelSide, sideOfText } from '../widgets/lv_btn.ts';
import { toPixels } from '../widgets/whole-numbers.ts';
import {
  buildComponentPseudoWidget,
  type OverriddenWidget,
  overriddenWidgets,
} from './overridden-widgets.ts';

/** Makes an instance of a component, with what it changes in the widgets inside. */
export function emitComponentInstance(
  instance: WidgetNode,
  build: BuildContext,
  parent: string,
): string[] {
  const { varName, x, y, w, h, componentId = '', styleChanges = [] } = instance;
  const component = findComponentById(build.project.components, componentId);
  if (!component) {
    const quoted = `"${escapeCComment(componentId)}"`;
    return [
      `/* TODO: component ${quoted} of instance ${varName} was not found, nothing generated */`,
    ];
  }
  const object = `scr->${varName}.obj`;
  const pixels = (value: number) => toPixels(value, build);
  const hasOwnSize = w !== component.w || h !== component.h;
  return [
    `${componentSymbol(component)}_create(${parent}, &scr->${varName});`,
    `lv_obj_set_pos(${object}, ${pixels(x)}, ${pixels(y)});`,
    ...(hasOwnSize ? [`lv_obj_set_size(${object}, ${pixels(w)}, ${pixels(h)});`] : []),
    ...emitComponentOverrides(instance, build),
    ...build.target.flags.set(object, widgetFlags(instance, build), true),
    ...emitStyleChanges(styleChanges, object, build, () => ({ width: w, height: h })),
  ];
}

/** Changes what an instance shows in another way than its component. */
function emitComponentOverrides(instance: WidgetNode, build: BuildContext): string[] {
  return overriddenWidgets(instance, build).flatMap((widget) =>
    [emitGeometry, emitTexts, emitContents, emitStyles, emitLabelSide, emitFlags].flatMap((emit) =>
      emit(widget, build),
    ),
  );
}

function emitGeometry({ object, own, shown, override }: OverriddenWidget, build: BuildContext) {
  const { x, y, w, h } = override;
  const changes: GeneralChange[] = [];
  if (x !== undefined || y !== undefined) {
    changes.push({ property: 'position', value: `${shown.x},${shown.y}` });
  }
  if (w !== undefined) changes.push({ property: 'width', value: w });
  if (h !== undefined) changes.push({ property: 'height', value: h });
  // What follows its size, such as the label of a button, is there only if the component made it.
  return emitGeneralChanges(changes, { object, type: own.type, widget: own }, build);
}

function targetOf({ object, shown }: OverriddenWidget) {
  return { object, type: shown.type, widget: shown };
}

function emitTexts({ object, own, shown }: OverriddenWidget, build: BuildContext): string[] {
  return translatableTexts(own).flatMap((property) => {
    const text = textExpr(shown, property, build);
    if (text === textExpr(own, property, build)) return [];
    return own.type === 'lv_btn'
      ? setButtonText(object, own, text, build)
      : emitTranslatedTextSetter({ object, widget: shown, made: own }, property, build);
  });
}

function emitContents(widget: OverriddenWidget, build: BuildContext): string[] {
  const { override, own } = widget;
  const isResized = override.w !== undefined || override.h !== undefined;
  // Images are fitted to the size.
  const refitted = own.type === 'lv_img' && own.properties.src && isResized;
  const contents = { ...(refitted && { src: own.properties.src }), ...override.properties };
  const changes = Object.entries(contents).flatMap(([property, value]) => {
    const kind = overridableValueKind(own.type, property);
    if (!kind || kind === 'text' || value === undefined) return [];
    return { property: kind, value: typeof value === 'boolean' ? Number(value) : value };
  });
  return emitValueChanges(changes, targetOf(widget), build);
}

function emitStyles(widget: OverriddenWidget, build: BuildContext): string[] {
  const styled = buildComponentPseudoWidget(widget);
  return styled.styleChanges?.length ? emitWidgetStyles(styled, widget.object, build) : [];
}

/** The label that a button has for its text. One that the user has put on it stays where it is. */
function emitLabelSide({ object, own, shown }: OverriddenWidget, build: BuildContext): string[] {
  const isButton = own.type === 'lv_btn' || own.type === 'lv_imgbtn';
  if (!isButton || !shown.properties.text || sideOfText(shown) === sideOfText(own)) return [];
  const index = buttonLabelIndex(own);
  const isPlaced = !own.properties.text && index < own.children.length;
  const label = `lv_obj_get_child(${object}, ${index})`;
  return isPlaced ? [] : emitButtonLabelSide(shown, object, label, build);
}

function emitFlags(widget: OverriddenWidget, build: BuildContext): string[] {
  const { override, object, own, shown } = widget;
  const { flags } = build.target;
  const [before, after] = [own, shown].map((each) =>
    widgetFlags({ ...each, hidden: false }, build),
  );
  const operation = override.hidden ? 'hide' : 'show';
  return [
    ...(override.hidden === undefined
      ? []
      : emitWidgetOperation(operation, targetOf(widget), build)),
    ...flags.set(object, without(after, before), true),
    ...flags.set(object, without(before, after), false),
  ];
}

function without(flags: readonly string[] = [], others: readonly string[] = []): string[] {
  return flags.filter((flag) => !others.includes(flag));
}
