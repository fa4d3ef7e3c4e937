/*
 * Draws the one tile of a tile view that the look's context names, filling the content box, with
 * scrollbars over it. The other tiles are not drawn: their count before and behind the shown one
 * becomes the hidden length from which the scrollbars are made.
 */
import type { Insets } from '../../../model/geometry/insets.ts';
import { tileNamesOf } from '../../../model/widgets/lv_tileview.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { Scrollbars } from '../scrollbars.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { pageLook } from './derived-looks.ts';
import { ScrollArea } from './scroll-area.tsx';
import { StraightCut } from './straight-cut.tsx';
import { TextBlock } from './text-block.tsx';

export function TileviewPreview({ widget, look }: PreviewProps) {
  const tiles = tileNamesOf(widget);
  // An index without a tile falls back to the first one.
  const shown = tiles[look.context.page] === undefined ? 0 : look.context.page;
  const tile = contentBox(look);
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <ScrollArea look={pageLook(look, tile)} style={look.placed(tile)}>
          <TextBlock isUnbroken>{tiles[shown] ?? ''}</TextBlock>
        </ScrollArea>
        <Scrollbars look={look} hidden={hiddenTiles(look, shown, tiles.length - 1 - shown)} />
      </StraightCut>
    </PreviewBox>
  );
}

/**
 * Counts a whole content box for each hidden tile. In a row of 3 tiles, 200 px wide, the middle
 * one has 200 hidden on its left and right, and 0 above and below.
 */
function hiddenTiles(look: WidgetLook, before: number, behind: number): Insets {
  const { widget } = look;
  const { w, h } = contentBox(look);
  const { dir, scrollbar_mode: mode } = propsOf(widget, 'lv_tileview');
  // With another mode both lengths are 0, as if no tile were hidden.
  const isShown = ['ON', 'AUTO'].includes(mode);
  const isRow = dir === 'HORIZONTAL';
  const [across, down] = [isShown && isRow ? w : 0, isShown && !isRow ? h : 0];
  return {
    left: before * across,
    right: behind * across,
    top: before * down,
    bottom: behind * down,
  };
}
