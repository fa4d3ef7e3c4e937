import { findComponentById } from '../../../model/components/component-def.ts';
import {
  instanceWidgetKey,
  isComponentInstance,
} from '../../../model/components/component-instances.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import type { FileMaker } from '../lvgl-target.ts';
import ppmWriter from '../simulator/ppm_writer.c?raw';
import { textFile } from '../templates/generated-files.ts';
import { withCrLf } from '../templates/template-renderer.ts';
import previewHostC from './preview_host.c.hbs?raw';
import previewIndexC from './preview_index.c.hbs?raw';
import previewIndexH from './preview_index.h.hbs?raw';
import { previewStyleProps } from './preview-style-props.ts';

/** What the preview's library has of its own in one LVGL version. */
export interface PreviewHostParts {
  /** Of LVGL's own, by their path in its sources. */
  readonly privateHeaders?: readonly string[];
  /** C functions that create a widget as the generated code does. */
  readonly creatorSource: string;
  readonly creators: readonly PreviewCreator[];
  /** How the display, the mouse and the keyboard are made known to LVGL. */
  readonly displaySource: string;
  /** The type that `lv_arc_set_value` takes. */
  readonly arcValue: string;
  readonly numberProps?: readonly string[];
}

interface PreviewCreator {
  readonly type: string;
  /** Takes the parent alone. */
  readonly create: string;
  /** The switch that turns the widget on in LVGL's configuration. */
  readonly module?: string;
}

/** Every LVGL has them, and creates them from the parent alone. */
export const plainPreviewTypes = [
  'lv_label',
  'lv_btn',
  'lv_img',
  'lv_imgbtn',
  'lv_arc',
  'lv_bar',
  'lv_slider',
  'lv_switch',
  'lv_checkbox',
  'lv_dropdown',
  'lv_roller',
  'lv_textarea',
  'lv_spinbox',
  'lv_btnmatrix',
  'lv_keyboard',
  'lv_table',
  'lv_chart',
  'lv_led',
  'lv_line',
  'lv_canvas',
  'lv_calendar',
  'lv_list',
  'lv_menu',
  'lv_tileview',
  'lv_animimg',
] as const;

/** What a library needs besides the project, to be loaded and driven by the live preview. */
export const previewHostFiles =
  ({ numberProps, ...parts }: PreviewHostParts): FileMaker =>
  (build) => {
    if (!build.isPreview) return [];
    const screens = build.project.screens.map(({ id, name }) => ({
      id: toCStringLiteral(id),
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
          ppmWriter,
          creatorSource: parts.creatorSource,
          displaySource: parts.displaySource,
        }),
        includes: parts.privateHeaders?.map((path) => `lvgl/../../src/${path}`),
        hasDeprecatedWidgets: target.traits.deprecatedWidgets.length > 0,
        hasArcLabel: target.templates.hasWidgetTemplate('lv_arclabel'),
        creators: parts.creators,
        arcValue: parts.arcValue,
        styleProps,
      }),
    ];
  };

const texts = withCrLf({ previewIndexH, previewIndexC, previewHostC });

/** Where the pointer to each widget stands in the struct of its screen. */
function objectsOf({ name, widgets }: Screen, screenIndex: number, { project }: BuildContext) {
  const entry = (id: string, field: string) => ({
    id: toCStringLiteral(id),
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
