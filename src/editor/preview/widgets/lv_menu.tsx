import type { Size } from '../../../model/geometry/box.ts';
import { hasHiddenFlag } from '../../../model/geometry/render-list.ts';
import { type Insets, menuPageLayout } from '../../../model/lvgl/theme-layout.ts';
import { defaultMenuItems } from '../../../model/widgets/default-pages.ts';
import { PreviewBox } from '../preview-box.tsx';
import { Scrollbars } from '../scrollbars.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { pageLook } from './derived-looks.ts';
import { MenuSidebar } from './menu-sidebar.tsx';

/** Of its buttons one shows the state that the user looks at. */
export function MenuPreview({ widget, look }: PreviewProps) {
  const { resolution, versionId, changes } = look.context;
  const menu = { ...widget, styleChanges: changes };
  const { insetLeft, insetTop, sidebarWidth, page } = menuPageLayout(menu, resolution, versionId);
  const sidebar = { x: insetLeft, y: insetTop, w: sidebarWidth, h: page.h };
  const items = shownItems(look);
  const shown = items[look.context.page] === undefined ? 0 : look.context.page;
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      <MenuSidebar look={look} box={sidebar} items={items} shown={shown} />
      <div style={look.placed(page)}>
        <Scrollbars look={pageLook(look, page)} hidden={hiddenChildren(look, shown, page)} />
      </div>
    </PreviewBox>
  );
}

/** An item without a text is not made. */
function shownItems(look: WidgetLook): readonly string[] {
  const { menuItems = [] } = look.widget;
  const texts = look.texts('menuItems', menuItems);
  const shown = texts.filter((_, index) => menuItems[index]?.trim());
  return shown.length > 0 ? shown : defaultMenuItems;
}

/** How far the widgets of the shown page reach beyond it. */
function hiddenChildren(look: WidgetLook, shown: number, page: Size): Insets {
  const children = look.widget.children.filter(
    (child) => (child.parentSlot ?? 0) === shown && !child.hidden && !hasHiddenFlag(child),
  );
  return {
    left: 0,
    top: 0,
    right: Math.max(0, ...children.map(({ x, w }) => x + w - page.w)),
    bottom: Math.max(0, ...children.map(({ y, h }) => y + h - page.h)),
  };
}
