/*
 * Tries the properties of each widget type in each version of LVGL and finds those that make no
 * difference, once to the generated code and once to the preview. The outcomes are plain strings,
 * so both tests share one search and differ in the function that makes the string. What the search
 * finds must equal the lists of exceptions below. A property without effect needs a reason there,
 * and a reason that no longer holds has to go.
 */
import { expect, test } from 'vitest';
import { noImages } from '../codegen/core/build-context.ts';
import { emitKeyboardBindings } from '../codegen/core/events/keyboard-bindings.ts';
import { sizedImageKey } from '../codegen/core/images/image-names.ts';
import { emitWidgetTree } from '../codegen/core/widgets/emit-widget-tree.ts';
import { type LvglProfileId, lvglVersions, profileIdOf } from '../model/lvgl/versions.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import {
  type CatalogueDef,
  getWidgetRegistry,
  type WidgetType,
} from '../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../model/widgets/widget-def.ts';
import type { PropValue, WidgetNode } from '../model/widgets/widget-node.ts';
import { drawWidget } from '../testing/draw-widget.tsx';
import { aBuild } from '../testing/generated-code.ts';
import { aProject, aWidget } from '../testing/records.ts';

// Who adds a value to the catalogue learns here who doesn't make use of it yet.

const types = lvglVersions.flatMap(({ id }) =>
  getWidgetRegistry(id)
    .getAllWidgets()
    .map((def) => ({ def, type: def.type as WidgetType, versionId: id })),
);

test.each(types)('each value of $type changes the code for LVGL $versionId', (checked) => {
  // The arrays are compared in order, so the exceptions of a type have to be listed in the order
  // of its props in the catalogue.
  expect(valuesWithoutEffect(checked, codeOf)).toEqual(exceptionsOf(checked, unused));
});

test.each(types)(
  'each value of $type that can be seen changes its $versionId preview',
  (checked) => {
    expect(valuesWithoutEffect(checked, previewOf)).toEqual(exceptionsOf(checked, unseen));
  },
);

/**
 * One row of the test table. The definition comes from the registry of this very version, so the
 * same type may have other props in another row.
 */
interface CheckedType {
  readonly def: WidgetDef;
  readonly type: WidgetType;
  readonly versionId: string;
}

/**
 * The tests look at whether there is a reason, and its words are for the reader.
 */
const [onTouch, inTime] = ['only shows when somebody uses it', 'previews stand still'];
const noBars = 'its scrollbars are not drawn';

/** Why a value makes no difference, at least in one version of LVGL. */
type Exceptions = {
  /**
   * The keys come from the catalogue's own types, so a misspelt widget or property doesn't
   * compile.
   */
  readonly [Def in CatalogueDef as Def['type']]?: {
    readonly [Key in Def['props'][number]['key']]?: string | Partial<Record<LvglProfileId, string>>;
  };
};

/**
 * A plain string holds for all versions, a record for the profiles that it names. So { v8: noBars
 * } for lv_msgbox is dropped under v9, and there scrollbar_mode has to make a difference.
 */
function exceptionsOf({ type, versionId }: CheckedType, exceptions: Exceptions): readonly string[] {
  const reasons = Object.entries<string | Partial<Record<LvglProfileId, string>>>(
    exceptions[type] ?? {},
  );
  return reasons
    .filter(([, reason]) => typeof reason === 'string' || reason[profileIdOf(versionId)])
    .map(([key]) => key);
}

const noZoom = { v9: 'its charts have no zoom' };

const unused: Exceptions = {
  lv_chart: { zoom_x: noZoom, zoom_y: noZoom },
  lv_keyboard: {
    ime_pinyin_mode: { v8: 'it has nine keys for Pinyin, but writes past its arrays with them' },
  },
};

const unseen: Exceptions = {
  lv_animimg: { duration: inTime, repeat_count: inTime },
  lv_arc: { change_rate: onTouch },
  lv_bar: { anim_enable: inTime, anim_time: inTime },
  lv_btnmatrix: { one_checked: onTouch },
  lv_chart: { zoom_x: noZoom, zoom_y: noZoom },
  lv_dropdown: { selected_highlight: 'LVGL marks the option without being told' },
  lv_imgbtn: { src_checked_pressed: 'the canvas shows one state at a time' },
  lv_keyboard: {
    target_textarea: onTouch,
    popovers: onTouch,
    ime_pinyin: onTouch,
    ime_pinyin_mode: { v8: onTouch },
  },
  lv_menu: { scrollbar_mode: noBars },
  lv_msgbox: { scrollbar_mode: { v8: noBars } },
  lv_obj: { scrollbar_mode: noBars },
  lv_spinbox: { rollover: onTouch },
  lv_tabview: { scrollbar_mode: noBars },
  lv_textarea: { accepted_chars: onTouch, max_length: onTouch },
};

/**
 * Sets one property to each of its possible values while the others stay as the sample has them,
 * and collects the outcomes. One sample in which two outcomes differ is enough for the property to
 * have an effect. The keys come back in the order of def.props.
 */
function valuesWithoutEffect(
  { def, type, versionId }: CheckedType,
  outcomeOf: (widget: WidgetNode, versionId: string) => string,
): readonly string[] {
  const hasEffect = (prop: PropDef) =>
    samplesOf(type, versionId).some((widget) => {
      const outcomes = possibleValues(prop).map((value) =>
        outcomeOf(
          { ...widget, properties: { ...widget.properties, [prop.key]: value } },
          versionId,
        ),
      );
      // If the values all give the same string, the set has one entry. An ENUM without options
      // gives an empty set and so counts as having no effect.
      return new Set(outcomes).size > 1;
    });
  return def.props.filter((prop) => !hasEffect(prop)).map(({ key }) => key);
}

/**
 * The samples for TEXT and RESOURCE are tied to the functions below: '1,2;3,4' can be read as text
 * or as numbers and is also the name of the text area in codeOf, and 'flag.png' is the image that
 * codeOf and previewOf know.
 */
function possibleValues({ type, options = [], defaultValue }: PropDef): readonly PropValue[] {
  // The whole table is built for each call. For a default that is no number the INT row holds NaN,
  // which does no harm while another row is returned.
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
function samplesOf(type: WidgetType, versionId: string): readonly WidgetNode[] {
  const names = { documentName: '', takenNames: new Set<string>() };
  const display = { width: 480, height: 320 };
  // Where newWidget yields nothing for a type, a plain test record takes its place.
  const made = newWidget({ type, versionId, x: 0, y: 0, display, ...names }) ?? aWidget(type);
  // Spreading undefined adds nothing, so a type without an entry in `telling` gives the same
  // sample twice.
  return [{}, telling[type]].map((properties) => ({
    ...made,
    properties: { ...made.properties, ...properties },
  }));
}

/**
 * Some properties need another one to be set before they can show: a bar's start_value, for
 * example, is tried with the mode RANGE. A property that is wrongly reported as having no effect
 * may need an entry here.
 */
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

/**
 * The image is entered under its path and under the key for a tiled copy in the size of the
 * widget, so code that asks for either finds a name.
 */
function codeOf(widget: WidgetNode, lvglVersion: string): string {
  const size = { width: widget.w, height: widget.h };
  const imageNameByPath = new Map([
    ['flag.png', 'flag'],
    [sizedImageKey('flag.png', size, 'TILE'), 'flag_tile'],
  ]);
  const build = aBuild(aProject({ lvglVersion }), { images: { ...noImages, imageNameByPath } });
  // Bears the same text that possibleValues gives to TEXT, so a keyboard's target_textarea can
  // name a widget that exists.
  const textArea = aWidget('lv_textarea', { varName: '1,2;3,4' });
  const bindings = emitKeyboardBindings([widget, textArea], build);
  // A comment may say that LVGL has no such value.
  return [...emitWidgetTree(widget, build), ...bindings].join('\n').replace(/\/\*.*?\*\/\n?/g, '');
}

/**
 * Draws three states and joins them, so a property that shows in just one of them, such as a
 * colour for the pressed state, still changes the string.
 */
function previewOf(widget: WidgetNode, versionId: string): string {
  const images = new Map([['flag.png', { url: 'data:,', fileUrl: 'data:,', w: 8, h: 8 }]]);
  return ['default', 'pressed', 'checked']
    .map((state) => drawWidget(widget, { images, state, versionId }))
    .join('\n');
}
