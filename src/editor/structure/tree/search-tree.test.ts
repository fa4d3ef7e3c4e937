import { expect, test } from 'vitest';
import { getWidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { aWidget } from '../../../testing/records.ts';
import { filterWidgetTree } from './search-tree.ts';

const tree = [
  aWidget('lv_obj', {
    varName: 'ui_box',
    children: [
      aWidget('lv_label', { varName: 'ui_main_label_1' }),
      aWidget('lv_btn', { varName: 'ui_ok', children: [aWidget('lv_img', { varName: 'ui_pic' })] }),
    ],
  }),
  aWidget('lv_line', { varName: 'ui_edge' }),
];

const outline = (widgets: WidgetTree): unknown[] =>
  widgets.map(({ varName, children }) => [varName, ...outline(children)]);

test.each([
  { query: 'bn', finds: [['ui_box', ['ui_ok', ['ui_pic']]]] },
  { query: 'uml1', finds: [['ui_box', ['ui_main_label_1']]] },
  { query: '按钮', finds: [['ui_box', ['ui_ok', ['ui_pic']]]] },
  { query: 'xyz', finds: [] },
])('"$query" finds widgets by their letters, with what lies in and around them', (search) => {
  const found = filterWidgetTree(tree, search.query, getWidgetRegistry('v8.3.11'));
  expect(outline(found)).toEqual(search.finds);
});
