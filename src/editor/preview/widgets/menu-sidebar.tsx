/*
 * Draws the sidebar of a menu: the title, and below it a card with one button for each item. Two
 * looks are built from the one passed in, one for the scrollable sidebar itself and one that gives
 * the menu's title, buttons and texts their default styles. Each button then gets a state from its
 * index, and its colours and padding follow from that state.
 */
import type { CSSProperties } from 'react';
import type { Box } from '../../../model/geometry/box.ts';
import { ensureButtonBoxBorderSide } from '../../../model/lvgl/menu-header.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { previewPalette } from '../styles/preview-palette.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerLook, pageLook, styledLook, styleOf } from './derived-looks.ts';
import { innerPadding } from './inner-padding.ts';
import { labelPartCss } from './label-part-css.ts';
import { ScrollArea } from './scroll-area.tsx';
import { TextBlock } from './text-block.tsx';

interface MenuSidebarProps {
  readonly look: WidgetLook;
  readonly box: Box;
  readonly items: readonly string[];
  /**
   * Index into the items, whose button is drawn as checked.
   */
  readonly shown: number;
}

/** The title of a menu over a button for each of its pages. */
export function MenuSidebar({ look, box, items, shown }: MenuSidebarProps) {
  const menu = menuLook(look);
  const sidebar = styledLook(pageLook(look, box), sidebarStyle);
  const title = propsOf(look.widget, 'lv_menu').title.trim();
  // To show the pressed style, one button stands in for all: the first that isn't checked. With
  // item 0 shown that is item 1, with item 2 shown it is item 0. A single item leaves -1, so that
  // none is pressed.
  const pressed = look.context.state === 'pressed' ? items.findIndex((_, i) => i !== shown) : -1;
  // Texts without a font of their own have that of their buttons.
  const textPart = 'items' in menu.context.fonts ? 'items' : 'buttonBox';
  // Checked comes first, so the button of the shown page never looks pressed.
  const stateOf = (index: number) => {
    if (index === shown) return 'checked';
    return index === pressed ? 'pressed' : 'default';
  };
  // The radius is that of a plain object of the theme and not of the menu.
  return (
    <ScrollArea look={sidebar} isWrapped style={{ ...sidebar.ownCss(), ...look.placed(box) }}>
      <div style={{ ...labelPartCss(menu, 'title'), ...innerPadding(menu, 'title') }}>
        <TextBlock>{title}</TextBlock>
      </div>
      <div style={{ ...sectionCss, borderRadius: innerLook(look, 'lv_obj', box).number('radius') }}>
        {items.map((text, index) => {
          const state = stateOf(index);
          return (
            <div
              key={index}
              style={{
                ...menu.partCss('buttonBox', { state }),
                ...innerPadding(menu, 'buttonBox', state),
              }}
            >
              <div style={{ ...menu.partCss('items'), ...menu.fontCss(textPart) }}>
                <TextBlock>{text}</TextBlock>
              </div>
            </div>
          );
        })}
      </div>
    </ScrollArea>
  );
}

/**
 * An opacity of 25 out of 255 is about a tenth.
 */
const faintLine = { border_width: 1, border_opa: 25, border_color: previewPalette.text };

/** A background colour alone paints nothing. */
const unpainted = { bg_opa: 0 };

/**
 * Leaves one line, between the sidebar and the page on its right.
 */
const sidebarStyle = styleOf('main', { ...faintLine, border_side: 'RIGHT' });

/**
 * Cuts the square backgrounds of the first and last button at the round corners of the card.
 */
const sectionCss: CSSProperties = { overflow: 'hidden', backgroundColor: previewPalette.card };

/** The theme's style of these objects, which LVGL has no widget parts for. */
function menuLook(look: WidgetLook): WidgetLook {
  const { padSmall, padTiny } = look.sizes;
  const changes = ensureButtonBoxBorderSide(look.context.changes);
  // Plain buttons have a background opacity of 0. The pressed and checked entries raise it to 51
  // of 255, a fifth, and so make their colour visible.
  return styledLook(look.with({ changes }), [
    ...styleOf('title', { ...padding(padTiny, padSmall), ...unpainted }),
    ...styleOf('buttonBox', {
      ...padding(padSmall),
      ...faintLine,
      border_side: 'NONE',
      ...unpainted,
    }),
    ...styleOf('items', unpainted),
    ...styleOf('buttonBox', { bg_color: previewPalette.textMuted, bg_opa: 51 }, 'pressed'),
    ...styleOf(
      'buttonBox',
      { bg_color: previewPalette.primary, bg_opa: 51, text_color: previewPalette.primary },
      'checked',
    ),
  ]);
}

/**
 * One argument pads all four sides alike. With two, the first is for top and bottom and the second
 * for left and right.
 */
function padding(vertical: number, horizontal = vertical) {
  return {
    pad_top: vertical,
    pad_bottom: vertical,
    pad_left: horizontal,
    pad_right: horizontal,
  };
}
