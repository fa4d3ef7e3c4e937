/*
 * Draws a menu's sidebar with one button for each page name. The theme's page layout gives its
 * place and width, and it is as high as the page.
 */
import { menuPageLayout } from '../../../model/lvgl/theme-layout.ts';
import { defaultMenuItems, pageNames } from '../../../model/widgets/default-pages.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { MenuSidebar } from './menu-sidebar.tsx';
import { StraightCut } from './straight-cut.tsx';

/** A menu, one of whose buttons shows the state that the user looks at. */
export function MenuPreview({ widget, look }: PreviewProps) {
  const { resolution, versionId, changes } = look.context;
  // The layout reads styles from the widget, so the changes from the look's context are put in
  // first.
  const menu = { ...widget, styleChanges: changes };
  const { insetLeft, insetTop, sidebarWidth, page } = menuPageLayout(menu, resolution, versionId);
  const sidebar = { x: insetLeft, y: insetTop, w: sidebarWidth, h: page.h };
  const items = pageNames(widget.menuItems, defaultMenuItems);
  // A page index without an item, such as 3 in a menu of two pages, falls back to the first.
  const shown = items[look.context.page] === undefined ? 0 : look.context.page;
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <MenuSidebar look={look} box={sidebar} items={items} shown={shown} />
      </StraightCut>
    </PreviewBox>
  );
}
