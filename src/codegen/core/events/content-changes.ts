import type { ContentProperty, ValueChange } from '../../../model/events/event-action.ts';
import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { supportsContentChange } from '../../../model/widgets/widget-abilities.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment, toCStringLiteral } from '../c/c-text.ts';
import { imageName, noImage } from '../images/image-names.ts';
import { toArcValue } from '../widgets/lv_arc.ts';
import { alignButtonLabel, endsWithDots } from '../widgets/lv_btn.ts';
import { emitTextAreaText } from '../widgets/lv_textarea.ts';
import { setLabelText } from '../widgets/set-label-text.ts';
import { toInt32, toSize } from '../widgets/whole-numbers.ts';
import type { ActionTarget } from './action-targets.ts';

/** Puts new contents into a widget. */
export function emitValueChanges(
  changes: readonly ValueChange[],
  target: ActionTarget,
  build: BuildContext,
): string[] {
  return changes.flatMap(({ property, value }) => {
    // Files may hold properties that nobody knows.
    const emit = emitters[property] as ContentEmitter | undefined;
    if (!emit) return [];
    return supportsContentChange(property, target.type)
      ? emit(target, value, build)
      : [`/* TODO: "${property}" is not supported on ${escapeCComment(target.type)} */`];
  });
}

type ContentEmitter = (
  target: ActionTarget,
  value: ValueChange['value'],
  build: BuildContext,
) => string[];

const emitters: Readonly<Record<ContentProperty, ContentEmitter>> = {
  text: setText,
  value: ({ object, type }, value, build) => {
    const animation = type === 'lv_slider' || type === 'lv_bar' ? ', LV_ANIM_ON' : '';
    const number = type === 'lv_arc' ? toArcValue(value, build) : toInt32(value);
    return [`${type}_set_value(${object}, ${number}${animation});`];
  },
  image: setImage,
  selected: ({ object, type }, value, { target }) => {
    const setSelected =
      type === 'lv_tabview' ? target.lv('lv_tabview_set_act') : `${type}_set_selected`;
    const animation = type === 'lv_dropdown' ? '' : ', LV_ANIM_ON';
    return [`${setSelected}(${object}, ${toSize(value)}${animation});`];
  },
};

function setText(
  { object, type, widget }: ActionTarget,
  value: ValueChange['value'],
  build: BuildContext,
): string[] {
  const text = toCStringLiteral(String(value));
  if (widget && type === 'lv_btn') return setButtonText(object, widget, text, build);
  if (widget && type === 'lv_textarea') return emitTextAreaText(widget, object, text);
  return [`${type}_set_text(${object}, ${text});`];
}

/** A button has a label only when it was made with a text, or when one was put on it. */
export function setButtonText(
  object: string,
  button: WidgetNode,
  text: string,
  build: BuildContext,
): string[] {
  const { properties, children } = button;
  const index = buttonLabelIndex(button);
  const hasLabel = Boolean(properties.text) || index < children.length;
  const label = `lv_obj_get_child(${object}, ${index})`;
  const count = `${build.target.lv('lv_obj_get_child_cnt')}(${object})`;
  return [
    ...(hasLabel
      ? []
      : [`if (${count} == ${index}) ${alignButtonLabel(button, `lv_label_create(${object})`)}`]),
    ...setLabelText(label, text, build, Boolean(properties.text) && endsWithDots(button)),
  ];
}

/** Where the label of a button stands among the objects on it, or would stand. */
export function buttonLabelIndex({ properties, children }: WidgetNode): number {
  if (properties.text) return 0;
  const onButton = children.findIndex(({ type }) => type === 'lv_label');
  return onButton >= 0 ? onButton : children.length;
}

function setImage(
  { object, widget }: ActionTarget,
  value: ValueChange['value'],
  build: BuildContext,
): string[] {
  const { lv } = build.target;
  const path = String(value).trim();
  if (!path) return [`${lv('lv_img_set_src')}(${object}, ${noImage});`];
  const size = widget && { width: widget.w, height: widget.h };
  const name = imageName(path, build, size, widget && widgetFillMode(widget));
  if (name)
    return [`${lv('LV_IMG_DECLARE')}(${name});`, `${lv('lv_img_set_src')}(${object}, &${name});`];
  const quoted = `"${escapeCComment(path)}"`;
  return [
    `/* TODO: image asset ${quoted} not found, cannot generate ${lv('lv_img_set_src')} reference */`,
  ];
}
