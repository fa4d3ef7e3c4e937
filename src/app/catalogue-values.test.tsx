import { expect, test } from 'vitest';
import { noImages } from '../codegen/core/build-context.ts';
import { emitKeyboardBindings } from '../codegen/core/events/keyboard-bindings.ts';
import { sizedImageKey } from '../codegen/core/images/image-names.ts';
import { emitWidgetTree } from '../codegen/core/widgets/emit-widget-tree.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import {
  baseWidgetDefs,
  type CatalogueDef,
  widgetDefs,
  type WidgetType,
} from '../model/widgets/widget-catalogue.ts';
import type { PropDef } from '../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../model/widgets/widget-node.ts';
import { drawWidget } from '../testing/draw-widget.tsx';
import { aBuild } from '../testing/generated-code.ts';
import { aProject, aWidget } from '../testing/records.ts';

// Who adds a value to the catalogue learns here who doesn't make use of it yet.

test.each(baseWidgetDefs)('each value of $type changes the generated code', (def) => {
  // LVGL 8 has nine keys for Pinyin as well, but writes past its arrays with them.
  const unused = def.type === 'lv_keyboard' ? ['ime_pinyin_mode'] : [];
  expect(valuesWithoutEffect(def, codeOf)).toEqual(unused);
});

test.each(widgetDefs)('each value of $type that can be seen changes the preview', (def) => {
  expect(valuesWithoutEffect(def, previewOf)).toEqual(Object.keys(unseen[def.type] ?? {}));
});

const [onTouch, inTime] = ['only shows when somebody uses it', 'previews stand still'];
const noBars = 'its scrollbars are not drawn';

const unseen: {
  readonly [Def in CatalogueDef as Def['type']]?: {
    readonly [Key in Def['props'][number]['key']]?: string;
  };
} = {
  lv_animimg: { duration: inTime, repeat_count: inTime },
  lv_arc: { change_rate: onTouch },
  lv_bar: { anim_enable: inTime, anim_time: inTime },
  lv_btnmatrix: { one_checked: onTouch },
  lv_dropdown: { selected_highlight: 'LVGL marks the option without being told' },
  lv_imgbtn: { src_checked_pressed: 'the canvas shows one state at a time' },
  lv_keyboard: {
    target_textarea: onTouch,
    popovers: onTouch,
    ime_pinyin: onTouch,
    ime_pinyin_mode: onTouch,
  },
  lv_menu: { scrollbar_mode: noBars },
  lv_msgbox: { scrollbar_mode: noBars },
  lv_obj: { scrollbar_mode: noBars },
  lv_spinbox: { rollover: onTouch },
  lv_tabview: { scrollbar_mode: noBars },
  lv_textarea: { accepted_chars: onTouch, max_length: onTouch },
};

function valuesWithoutEffect(
  { type, props }: CatalogueDef,
  outcomeOf: (widget: WidgetNode) => string,
): readonly string[] {
  const hasEffect = (prop: PropDef) =>
    samplesOf(type).some((widget) => {
      const outcomes = possibleValues(prop).map((value) =>
        outcomeOf({ ...widget, properties: { ...widget.properties, [prop.key]: value } }),
      );
      return new Set(outcomes).size > 1;
    });
  return props.filter((prop) => !hasEffect(prop)).map(({ key }) => key);
}

function possibleValues({ type, options = [], defaultValue }: PropDef): readonly PropValue[] {
  const values: Readonly<Record<PropDef['type'], readonly PropValue[]>> = {
    TEXT: ['', '1,2;3,4'],
    ENUM: options,
    INT: [0, 20, Number(defaultValue)],
    BOOL: [true, false],
    COLOR: ['#000000', '#123456'],
    RESOURCE: ['', 'flag.png'],
  };
  return values[type];
}

/** A new widget, and one that shows more of its values. */
function samplesOf(type: WidgetType): readonly WidgetNode[] {
  const versionId = baseWidgetDefs.some((def) => def.type === type) ? 'v8.3.11' : 'v9.6.0';
  const names = { documentName: '', takenNames: new Set<string>() };
  const display = { width: 480, height: 320 };
  const made = newWidget({ type, versionId, x: 0, y: 0, display, ...names }) ?? aWidget(type);
  return [{}, telling[type]].map((properties) => ({
    ...made,
    properties: { ...made.properties, ...properties },
  }));
}

const telling: Partial<Record<WidgetType, WidgetNode['properties']>> = {
  lv_arclabel: {
    text: '#ff0000 Arced# Text that is too long',
    text_horizontal_align: 'CENTER',
  },
  lv_bar: { mode: 'RANGE', start_value: 10, anim_enable: true },
  lv_img: { src: 'flag.png', angle: 10 },
  lv_imgbtn: { src_released: 'flag.png' },
  lv_keyboard: { ime_pinyin: true },
  lv_scale: { needle_enable: true },
  lv_slider: { mode: 'RANGE', left_value: 10 },
  lv_spinbox: { value: 9999 },
  lv_textarea: { text: 'secret' },
  lv_tileview: { scrollbar_mode: 'ON' },
};

function codeOf(widget: WidgetNode): string {
  const size = { width: widget.w, height: widget.h };
  const imageNameByPath = new Map([[sizedImageKey('flag.png', size, 'TILE'), 'flag_tile']]);
  const build = aBuild(aProject(), { images: { ...noImages, imageNameByPath } });
  const textArea = aWidget('lv_textarea', { varName: '1,2;3,4' });
  const bindings = emitKeyboardBindings([widget, textArea], build);
  return [...emitWidgetTree(widget, build), ...bindings].join('\n');
}

function previewOf(widget: WidgetNode): string {
  const images = new Map([['flag.png', { url: 'data:,', fileUrl: 'data:,', w: 8, h: 8 }]]);
  return ['default', 'pressed', 'checked']
    .map((state) => drawWidget(widget, { images, state }))
    .join('\n');
}
