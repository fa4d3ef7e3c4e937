import { computeDesignCheck } from '../../design-kit/checks/design-check.ts';
import { drawLayout, layoutArchetypes } from '../../design-kit/directions/layout-archetypes.ts';
import { randomPicker, seededRandom } from '../../design-kit/directions/seeded-random.ts';
import { createDesignContext } from '../../design-kit/metrics.ts';
import { designThemes } from '../../design-kit/themes.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { updateWidgetIn } from '../../model/widgets/widget-tree.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { newWidgets } from './large-project.ts';
import { ratio } from './ratio.ts';

/** The check after a widget was moved, against writing the checked widgets as JSON. */
export function designCheck(): Promise<number> {
  const panels = Array.from({ length: 10 }, (_, group) => aPanel(group));
  const ids = panels.flatMap(({ children }) => children.map(({ id }) => id));
  const project = aProject();
  let widgets: WidgetTree = panels;
  let edits = 0;
  return ratioOfMany(
    () => {
      const id = ids[edits++ % ids.length] ?? '';
      widgets = updateWidgetIn(widgets, id, (widget) => ({ ...widget, x: widget.x + 4 }));
      const kzProject = { ...project, screens: [aScreen({ widgets })] };
      return computeDesignCheck({ kzProject, activeScreenId: 'screen', activeComponentId: null });
    },
    () => JSON.stringify(widgets),
  );
}

/** With 49 widgets in rows, the first row off the grid. */
function aPanel(group: number): WidgetNode {
  const children = newWidgets(49, `ui_widget_${group}`).map((widget, index) => {
    const [column, row] = [index % 7, Math.floor(index / 7)];
    return { ...widget, x: 8 + column * 112, y: row === 0 ? 9 : 8 + row * 48, w: 104, h: 40 };
  });
  return aWidget('lv_obj', { id: `panel${group}`, x: 8, y: 8, w: 800, h: 400, children });
}

/** 100 ready layouts down to the edits that draw them, against writing these as JSON. */
export function readyLayouts(): Promise<number> {
  const directions = Object.values(layoutArchetypes).flat();
  const contexts = designThemes.map((theme) => createDesignContext(800, 480, theme));
  const drawAll = () => {
    const picker = randomPicker(seededRandom(1));
    return Array.from({ length: 100 }, () =>
      drawLayout(picker.pick(directions), picker.pick(contexts), picker),
    ).map((layout) => layout?.operations);
  };
  const operations = drawAll();
  return ratioOfMany(drawAll, () => JSON.stringify(operations));
}

/** Both take but a millisecond, in which a busy machine may hold up either. */
function ratioOfMany(ours: () => unknown, yardstick: () => unknown): Promise<number> {
  const many = (work: () => unknown) => () => {
    for (let times = 0; times < 20; times++) work();
  };
  return ratio(many(ours), many(yardstick));
}
