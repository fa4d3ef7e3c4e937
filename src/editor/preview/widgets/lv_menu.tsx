import { menuPageLayout } from '../../../model/lvgl/theme-layout.ts';
import { defaultMenuItems } from '../../../model/widgets/default-pages.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { MenuSidebar } from './menu-sidebar.tsx';
import { StraightCut } from './straight-cut.tsx';

/** A menu, one of whose buttons shows the state that the user looks at. */
export function MenuPreview({ widget, look }: PreviewProps) {
  const { resolution, versionId, changes } = look.context;
  const menu = { ...widget, styleChanges: changes };
  const { insetLeft, insetTop, sidebarWidth, page } = menuPageLayout(menu, resolution, versionId);
  const sidebar = { x: insetLeft, y: insetTop, w: sidebarWidth, h: page.h };
  const items = shownItems(look);
  const shown = items[look.context.page] === undefined ? 0 : look.context.page;
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <MenuSidebar look={look} box={sidebar} items={items} shown={shown} />
      </StraightCut>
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
