import { computeDesignCheck } from '../../design-kit/checks/design-check.ts';
import { drawLayout, layoutArchetypes } from '../../design-kit/directions/layout-archetypes.ts';
import { randomPicker, seededRandom } from '../../design-kit/directions/seeded-random.ts';
import { createDesignContext } from '../../design-kit/metrics.ts';
import { designThemes } from '../../design-kit/themes.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { updateWidgetIn } from '../../model/widgets/widget-tree.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { newWidgets } from './large-project.ts';
import { ratioOfMany } from './ratio.ts';

/** The check after a widget was moved, against writing the checked widgets as JSON. */
export function designCheck(): Promise<number> {
  const project = aProject({ display: { width: 800, height: 480, colorDepth: 16 } });
  const pages = Array.from({ length: 10 }, (_, page) => aPage(page));
  const ids = pages.flatMap(({ children }) => children.map(({ id }) => id));
  let widgets: WidgetTree = [
    aWidget('lv_tabview', { id: 'pages', x: 0, y: 0, w: 800, h: 480, children: pages }),
  ];
  let edits = 0;
  return ratioOfMany(
    () => {
      const id = ids[edits++ % ids.length] ?? '';
      // To the right, and back the next time.
      widgets = updateWidgetIn(widgets, id, (widget) => ({ ...widget, x: widget.x ^ 4 }));
      const kzProject = { ...project, screens: [aScreen({ widgets })] };
      return computeDesignCheck({ kzProject, activeScreenId: 'screen', activeComponentId: null });
    },
    () => JSON.stringify(widgets),
  );
}

/** With 49 widgets in rows that are scrolled, the first row off the grid. */
function aPage(page: number): WidgetNode {
  const children = newWidgets(49, `ui_widget_${page}`).map((widget, index) => {
    const [column, row] = [index % 7, Math.floor(index / 7)];
    return { ...widget, x: 40 + column * 320, y: row === 0 ? 41 : 40 + row * 240 };
  });
  const place = { w: 760, h: 400, parentSlot: page, properties: { scrollbar_mode: 'AUTO' } };
  return aWidget('lv_obj', { id: `page${page}`, ...place, children });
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
