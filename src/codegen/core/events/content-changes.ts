import type { ContentProperty, ValueChange } from '../../../model/events/event-action.ts';
import { supportsContentChange } from '../../../model/widgets/widget-abilities.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment, toCStringLiteral } from '../c/c-text.ts';
import { imageName } from '../images/image-names.ts';
import type { ActionTarget } from './action-targets.ts';
import { toCNumber } from './c-number.ts';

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
  value: ({ object, type }, value) => {
    const animation = type === 'lv_slider' || type === 'lv_bar' ? ', LV_ANIM_ON' : '';
    return [`${type}_set_value(${object}, ${toCNumber(value)}${animation});`];
  },
  image: setImage,
  selected: ({ object, type }, value, { target }) => {
    const setSelected =
      type === 'lv_tabview' ? target.lv('lv_tabview_set_act') : `${type}_set_selected`;
    const animation = type === 'lv_dropdown' ? '' : ', LV_ANIM_ON';
    return [`${setSelected}(${object}, ${toCNumber(value)}${animation});`];
  },
};

function setText(target: ActionTarget, value: ValueChange['value'], build: BuildContext): string[] {
  const { object, type } = target;
  const text = toCStringLiteral(String(value));
  return type === 'lv_btn'
    ? setButtonText(target, text, build)
    : [`${type}_set_text(${object}, ${text});`];
}

/** A button has a label only when it was made with a text, or when one was put on it. */
function setButtonText(
  { object, widget }: ActionTarget,
  text: string,
  { target }: BuildContext,
): string[] {
  const { properties = {}, children = [] } = widget ?? {};
  const onButton = children.findIndex(({ type }) => type === 'lv_label');
  const setLabel = (index: number) =>
    `lv_label_set_text(lv_obj_get_child(${object}, ${index}), ${text});`;
  if (properties.text) return [setLabel(0)];
  if (onButton >= 0) return [setLabel(onButton)];
  const count = `${target.lv('lv_obj_get_child_cnt')}(${object})`;
  return [
    `if (${count} == ${children.length}) lv_obj_center(lv_label_create(${object}));`,
    setLabel(children.length),
  ];
}

function setImage(
  { object, widget }: ActionTarget,
  value: ValueChange['value'],
  build: BuildContext,
): string[] {
  const { lv } = build.target;
  const path = String(value).trim();
  const name = imageName(path, build, widget && { width: widget.w, height: widget.h });
  if (name)
    return [`${lv('LV_IMG_DECLARE')}(${name});`, `${lv('lv_img_set_src')}(${object}, &${name});`];
  const quoted = `"${escapeCComment(path)}"`;
  return [
    `/* TODO: image asset ${quoted} not found, cannot generate ${lv('lv_img_set_src')} reference */`,
  ];
}
