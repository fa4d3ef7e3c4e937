import { findComponentById } from '../../../model/components/component-def.ts';
import {
  instanceWidgetKey,
  isComponentInstance,
} from '../../../model/components/component-instances.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import type { FileMaker, LvglTarget } from '../lvgl-target.ts';
import focusGroup from '../simulator/focus_group.c?raw';
import ppmWriter from '../simulator/ppm_writer.c?raw';
import { textFile } from '../templates/generated-files.ts';
import { withCrLf } from '../templates/template-renderer.ts';
import { previewCreators } from './preview-creators.ts';
import previewHostC from './preview_host.c.hbs?raw';
import previewIndexC from './preview_index.c.hbs?raw';
import previewIndexH from './preview_index.h.hbs?raw';
import { previewStyleProps } from './preview-style-props.ts';

/** What the preview's library has of its own in one LVGL version. */
interface PreviewHostParts {
  /** Of LVGL's own, by their path in its sources. */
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
