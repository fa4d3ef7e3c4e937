/*
 * Makes a project of one screen with 2,000 widgets: 40 containers and 40 * 49 children. The plain
 * widgets are also handed out on their own, for projects of another shape.
 */
import { defaultLvglVersion } from '../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { newWidget } from '../../model/widgets/new-widget.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { aProject, aScreen } from '../records.ts';

/**
 * Children take these by turns, so 49 of them hold each of the seven types seven times.
 */
const types = [
  'lv_btn',
  'lv_label',
  'lv_slider',
  'lv_chart',
  'lv_switch',
  'lv_dropdown',
  'lv_table',
];

/** Forty containers with 49 widgets each, all as the palette makes them. */
export function largeProject(): ProjectDocument {
  const widgets = Array.from({ length: 40 }, (_, group) => ({
    ...aNewWidget('lv_obj', `ui_group_${group}`),
    children: newWidgets(49, `ui_widget_${group}`),
  }));
  return aProject({ screens: [aScreen({ widgets })] });
}

export function newWidgets(count: number, name = 'ui_widget'): readonly WidgetNode[] {
  return Array.from({ length: count }, (_, index) =>
    aNewWidget(types[index % types.length] ?? 'lv_btn', `${name}_${index}`),
  );
}

/**
 * No call knows the names of earlier ones, as takenNames is empty each time. The varName set at
 * the end is what tells the widgets apart.
 */
function aNewWidget(type: string, varName: string): WidgetNode {
  const widget = newWidget({
    type,
    versionId: defaultLvglVersion.id,
    x: 10,
    y: 10,
    documentName: 'screen',
    takenNames: new Set(),
    display: { width: 480, height: 320 },
  });
  if (!widget) throw new Error(`no widget type ${type}`);
  return { ...widget, varName };
}
