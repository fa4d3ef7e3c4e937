import type { StyleChange } from '../styles/style-change.ts';
import { styleNumber } from '../styles/style-value.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { profileThemeMetrics } from './profiles.ts';
import { menuPageLayout } from './theme-layout.ts';
import { scaleFontMetrics } from './theme-styles.ts';

// The head of an lv_menu's sidebar: its title, and the box with its buttons.

/** The size in px that a background image of this part is stretched to. */
export function estimateMenuHeaderSize(
  menu: WidgetNode,
  part: 'buttonBox' | 'title',
  state: string,
  resolution = 480,
  versionId: string | undefined,
): { width: number; height: number } {
  const { dpx, padSmall, padTiny } = profileThemeMetrics(versionId);
  const own = (property: string, ofPart: string = part) =>
    styleNumber(menu.styleChanges, ofPart, state, property) ??
    styleNumber(menu.styleChanges, ofPart, 'default', property);

  const isButtonBox = part === 'buttonBox';
  const border = own('border_width') ?? (isButtonBox ? dpx(1) : 0);
  const pad = isButtonBox ? padSmall(resolution) : padTiny(resolution);
  const fontSize = (isButtonBox ? own('font_size', 'items') : undefined) ?? own('font_size') ?? 14;

  return {
    width: Math.max(0, menuPageLayout(menu, resolution, versionId).sidebarWidth - 2 * dpx(1)),
    height:
      (own('pad_top') ?? pad) +
      (own('pad_bottom') ?? pad) +
      2 * border +
      scaleFontMetrics(fontSize, versionId).lineHeight,
  };
}

/** A button box whose border was given a width or a colour shows it on all sides. */
export function ensureButtonBoxBorderSide(
  styleChanges: readonly StyleChange[],
): readonly StyleChange[] {
  const statesWith = (...properties: string[]) => {
    const changes = styleChanges.filter(
      ({ part, property }) => part === 'buttonBox' && properties.includes(property),
    );
    return new Set(changes.map((change) => change.state));
  };
  const sided = statesWith('border_side');
  const bordered = [...statesWith('border_width', 'border_color')];
  const missing = bordered.filter((state) => !sided.has(state));
  if (missing.length === 0) return styleChanges;
  return [
    ...styleChanges,
    ...missing.map((state) => ({
      property: 'border_side',
      part: 'buttonBox',
      state,
      value: 'FULL',
    })),
  ];
}
