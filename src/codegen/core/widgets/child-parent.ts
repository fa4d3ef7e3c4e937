import { menuPageIdentifiers } from '../../../model/object-ids/struct-members.ts';
import { tabPagesOf } from '../../../model/widgets/lv_tabview.ts';
import { tileNamesOf } from '../../../model/widgets/lv_tileview.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The object that a child is made in, as C. Absent when the parent lacks the child's page. */
export function childParent(child: WidgetNode, parent: WidgetNode): string | undefined {
  const object = `scr->${parent.varName}`;
  const slot = child.parentSlot ?? 0;
  const pages = pagesOf(parent);
  if (pages && pages[slot] === undefined) return undefined;
  switch (parent.type) {
    case 'lv_win':
      return `lv_win_get_content(${object})`;
    case 'lv_msgbox':
      return `lv_msgbox_get_content(${object})`;
    case 'lv_tabview':
      return `lv_obj_get_child(lv_tabview_get_content(${object}), ${slot})`;
    case 'lv_tileview':
      return `lv_obj_get_child(${object}, ${slot})`;
    case 'lv_menu':
      return `${object}_${pages?.[slot]}_page`;
    default:
      return object;
  }
}

/** Absent for a parent whose children all share one place. */
function pagesOf(parent: WidgetNode): readonly unknown[] | undefined {
  switch (parent.type) {
    case 'lv_tabview':
      return tabPagesOf(parent);
    case 'lv_tileview':
      return tileNamesOf(parent);
    case 'lv_menu':
      return menuPageIdentifiers(parent);
    default:
      return undefined;
  }
}
