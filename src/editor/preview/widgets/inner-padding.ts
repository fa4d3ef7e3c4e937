import { profileThemeMetrics } from '../../../model/lvgl/profiles.ts';
import { isBorderSide } from '../../../model/styles/border-sides.ts';
import type { WidgetLook } from '../widget-look.ts';

/** The padding of a part with text in it, and the room that LVGL 8 has for undrawn borders. */
export function innerPadding(look: WidgetLook, part: string, state?: string) {
  const { left, right, top, bottom } = look.pads(part, state);
  const border = look.number('border_width', part, state);
  const side = look.value('border_side', part, state);
  const { hasRoomForUndrawnBorders: hasRoom } = profileThemeMetrics(look.context.versionId);
  const undrawn = (name: string) => (isBorderSide(side, name) || !hasRoom ? 0 : border);
  return {
    paddingLeft: left + undrawn('LEFT'),
    paddingRight: right + undrawn('RIGHT'),
    paddingTop: top + undrawn('TOP'),
    paddingBottom: bottom + undrawn('BOTTOM'),
  };
}
