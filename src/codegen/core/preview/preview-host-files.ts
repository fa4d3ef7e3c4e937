import { findComponentById } from '../../../model/components/component-def.ts';
import {
  instanceWidgetKey,
  isComponentInstance,
} from '../../../model/components/component-instances.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { toCDataLiteral } from '../c/c-text.ts';
import type { FileMaker, LvglTarget } from '../lvgl-target.ts';
import focusGroup from '../simulator/focus_group.c?raw';
import ppmWriter from '../simulator/ppm_writer.c?raw';
import { textFile } from '../templates/generated-files.ts';
import { withCrLf } from '../templates/template-renderer.ts';
import previewHostC from './preview_host.c.hbs?raw';
import previewIndexC from './preview_index.c.hbs?raw';
import previewIndexH from './preview_index.h.hbs?raw';
import { previewStyleProps } from './preview-style-props.ts';

/** What the preview's library has of its own in one LVGL version. */
interface PreviewHostParts {
  /** LVGL's own headers that it hides, by their path in its sources. */
  readonly privateHeaders?: readonly string[];
  /** C functions that create a widget as the generated code does. */
  readonly creatorSource: string;
  /** Only generated code can make these. */
  readonly notCreated?: readonly WidgetType[];
  /** The switch that turns a widget on in LVGL's configuration. Absent: all are on. */
  readonly moduleOf?: (type: string) => string | undefined;
  /** How the display, the mouse and the keyboard are made known to LVGL. */
  readonly displaySource: string;
  readonly numberProps?: readonly string[];
}

/** What a library needs besides the project, to be loaded and driven by the live preview. */
export const previewHostFiles =
  ({ numberProps, ...parts }: PreviewHostParts): FileMaker =>
  (build) => {
    if (!build.isPreview) return [];
    const screens = build.project.screens.map(({ id, name }) => ({
      id: toCDataLiteral(id),
      name,
    }));
    const objs = build.project.screens.flatMap((screen, index) => objectsOf(screen, index, build));
    const lists = { screens, screenCount: screens.length, objs, objCount: objs.length };
    const { target } = build;
    const styleProps = previewStyleProps(target, numberProps);
    return [
      textFile('generated/preview/preview_index.h', texts.previewIndexH),
      textFile('generated/preview/preview_index.c', texts.previewIndexC, lists),
      textFile('generated/preview/preview_host.c', target.lvText(texts.previewHostC), {
        ...withCrLf({
          focusGroup: target.lvText(focusGroup),
          ppmWriter,
          creatorSource: parts.creatorSource,
          displaySource: parts.displaySource,
        }),
        includes: parts.privateHeaders?.map((path) => `lvgl/../../src/${path}`),
        hasDeprecatedWidgets: target.traits.deprecatedWidgets.length > 0,
        hasArcLabel: target.templates.hasWidgetTemplate('lv_arclabel'),
        creators: creatorsOf(parts, target),
        arcValue: target.traits.hasShortArcValues ? '(int16_t)value' : 'value',
        styleProps,
      }),
    ];
  };

const texts = withCrLf({ previewIndexH, previewIndexC, previewHostC });

function creatorsOf({ notCreated = [], moduleOf }: PreviewHostParts, target: LvglTarget) {
  const isCreated = (type: string) =>
    target.templates.hasWidgetTemplate(type) && !notCreated.some((other) => other === type);
  return Object.entries(previewCreators)
    .filter(([type]) => isCreated(type))
    .map(([type, create]) => ({ type, create: target.lv(create), module: moduleOf?.(type) }));
}

/** Where the pointer to each widget stands in the struct of its screen. */
function objectsOf({ name, widgets }: Screen, screenIndex: number, { project }: BuildContext) {
  const entry = (id: string, field: string) => ({
    id: toCDataLiteral(id),
    screenIndex,
    structType: `${name}_t`,
    field,
  });
  return [...walkWidgets(widgets)].flatMap((widget) => {
    if (!isComponentInstance(widget)) return [entry(widget.id, widget.varName)];
    const component = findComponentById(project.components, widget.componentId);
    // Without its component there is no code for it either.
    if (!component) return [];
    const inner = [...walkWidgets(component.widgets)].filter(
      (child) => !isComponentInstance(child),
    );
    return [
      entry(widget.id, widget.varName),
      ...inner.map((child) =>
        entry(instanceWidgetKey(widget.id, child.id), `${widget.varName}.${child.varName}`),
      ),
    ];
  });
}

/**
 * What makes a bare widget in a running preview, by its LVGL 8 name. Functions that begin with
 * "preview_" stand in the creators.c of each LVGL version.
 */
const previewCreators: Readonly<Record<WidgetType, string>> = {
  lv_obj: 'lv_obj_create',
  lv_label: 'lv_label_create',
  lv_btn: 'lv_btn_create',
  lv_img: 'lv_img_create',
  lv_imgbtn: 'lv_imgbtn_create',
  lv_arc: 'lv_arc_create',
  lv_bar: 'lv_bar_create',
  lv_slider: 'lv_slider_create',
  lv_switch: 'lv_switch_create',
  lv_checkbox: 'lv_checkbox_create',
  lv_dropdown: 'lv_dropdown_create',
  lv_roller: 'lv_roller_create',
  lv_textarea: 'lv_textarea_create',
  lv_spinbox: 'lv_spinbox_create',
  lv_btnmatrix: 'lv_btnmatrix_create',
  lv_keyboard: 'lv_keyboard_create',
  lv_table: 'lv_table_create',
  lv_chart: 'lv_chart_create',
  lv_meter: 'lv_meter_create',
  lv_scale: 'lv_scale_create',
  lv_led: 'lv_led_create',
  lv_line: 'lv_line_create',
  lv_canvas: 'lv_canvas_create',
  lv_qrcode: 'lv_qrcode_create',
  lv_gif: 'lv_gif_create',
  lv_barcode: 'lv_barcode_create',
  lv_arclabel: 'preview_create_arclabel',
  lv_calendar: 'lv_calendar_create',
  lv_list: 'lv_list_create',
  lv_menu: 'lv_menu_create',
  lv_tileview: 'lv_tileview_create',
  lv_animimg: 'lv_animimg_create',
  lv_span: 'lv_spangroup_create',
  lv_colorwheel: 'preview_create_colorwheel',
  lv_spinner: 'preview_create_spinner',
  lv_tabview: 'preview_create_tabview',
  lv_win: 'preview_create_win',
  lv_msgbox: 'preview_create_msgbox',
};
