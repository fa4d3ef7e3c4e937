/*
 * Draws a tab view as a bar of tab buttons and the content of one page. The content box is split
 * into bar and page by the direction and size of the tabs. One index, taken from the look's
 * context, picks both the highlighted button and the page whose text is shown.
 */
import type { CSSProperties } from 'react';
import { splitTabview } from '../../../model/geometry/child-area.ts';
import { tabPagesOf } from '../../../model/widgets/lv_tabview.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { innerCss, innerLook, styleOf } from './derived-looks.ts';
import { ScrollArea } from './scroll-area.tsx';
import { TextBlock } from './text-block.tsx';

export function TabviewPreview({ widget, look }: PreviewProps) {
  const pages = tabPagesOf(widget);
  // An index without a page, such as one left over from a longer list, falls back to the first
  // page.
  const shown = pages[look.context.page] ? look.context.page : 0;
  const { dir, tab_size: tabSize } = propsOf(widget, 'lv_tabview');
  const { bar, page } = splitTabview(contentBox(look), dir, tabSize);
  // Three pages make three rows of one button when the bar is at the side, and one row of three
  // otherwise.
  const isColumn = dir === 'LEFT' || dir === 'RIGHT';
  const tabs = innerLook(look, 'lv_tabview@tab_btns', bar);
  // The highlight is passed as a base for the checked state. The other buttons get no CSS of their
  // own here.
  const checkedCss = tabs.partCss('items', { state: 'checked', base: checkedTab });
  const buttons = pages.map(({ name }, index) => ({
    text: name,
    css: index === shown ? checkedCss : {},
  }));
  // Without pages the bar has no buttons, and the page area stays with an empty text.
  return (
    <PreviewBox look={look}>
      <div style={{ ...innerCss(look, 'lv_tabview@tab_btns'), ...look.placed(bar), ...clipped }}>
        <ButtonMatrix
          look={tabs}
          rows={isColumn ? buttons.map((button) => [button]) : [buttons]}
          hasObjects={look.traits.hasTabObjects}
        />
      </div>
      <ScrollArea look={innerLook(look, paddedPage, page)} style={look.placed(page)}>
        <TextBlock isUnbroken>{pages[shown]?.content ?? ''}</TextBlock>
      </ScrollArea>
    </PreviewBox>
  );
}

/** As both LVGL versions draw it. The theme of LVGL 9 has it for buttons of their own. */
const checkedTab = styleOf(
  'items',
  {
    bg_color: previewPalette.primary,
    bg_opa: 51,
    text_color: previewPalette.primary,
    border_color: previewPalette.primary,
    border_width: 4,
    border_side: 'BOTTOM',
  },
  'checked',
);

/**
 * Keeps buttons that need more room than the bar has from being drawn over the page.
 */
const clipped: CSSProperties = { overflow: 'hidden' };

/** The theme pads the page of a tab as it does the content of a window. */
const paddedPage = 'lv_win@content';
