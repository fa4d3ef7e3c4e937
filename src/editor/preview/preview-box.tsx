import type { CSSProperties, ReactNode } from 'react';
import { outsetBox } from '../../model/geometry/insets.ts';
import { isBorderSide } from '../../model/styles/border-sides.ts';
import { BackgroundImage } from './background-image.tsx';
import { boxCss, contentInsets, cornerReach } from './padded-boxes.ts';
import { opaToUnit } from './styles/css-colors.ts';
import { letterOpacity } from './styles/letter-opacity.ts';
import { ownTransform } from './styles/own-transform.ts';
import { previewPalette } from './styles/preview-palette.ts';
import type { WidgetLook } from './widget-look.ts';

interface PreviewBoxProps {
  readonly look: WidgetLook;
  /** What the widget type sets over the theme. */
  readonly style?: CSSProperties;
  /** What of it the widget's own style doesn't replace. */
  readonly keeps?: readonly (keyof CSSProperties)[];
  readonly children?: ReactNode;
}

/**
 * The outermost element of every preview: the widget at its place. Three layers of style lie over
 * each other: the theme's, the widget type's, the widget's own.
 */
export function PreviewBox({ look, style, keeps = [], children }: PreviewBoxProps) {
  const { type, x, y, w, h } = look.widget;
  const hasImage = look.backgroundImageCss('main') !== undefined;
  const own = look.ownCss();
  for (const property of keeps) delete own[property];
  const box = outsetBox({ x, y, w, h }, look.growth());
  const drawn: CSSProperties = {
    ...look.themeCss(type),
    letterSpacing: 'var(--letter-space, 0)',
    ...(plainTexts.includes(type) && { color: `var(--text-color, ${previewPalette.text})` }),
    ...boxCss(box),
    ...cornerReach(box),
    ...textCss,
    ...look.fontCss(),
    ...style,
    ...own,
  };
  return (
    <div
      style={{
        ...look.filtered(drawn, 'main'),
        ...ownTransform(own),
        ...fittedPadding(look),
        ...letterOpacity(
          look.traits,
          opaToUnit(look.value('opa')) * opaToUnit(look.value('text_opa')),
        ),
        ...(hasImage && { isolation: 'isolate' }),
      }}
    >
      {hasImage && (
        <div style={{ ...look.placed({ x: 0, y: 0, w, h }), zIndex: -1 }}>
          <BackgroundImage look={look} style={filling} />
        </div>
      )}
      {children}
    </div>
  );
}

/** Types whose text has the colour of the widget around. */
const plainTexts = ['lv_label', 'lv_checkbox', 'lv_arclabel'];

/** For the widgets that lie in one, from its own CSS. The theme sets the colour anew in most containers. */
export function textForChildren(
  { widget }: WidgetLook,
  { color, letterSpacing }: CSSProperties,
): CSSProperties {
  return {
    '--text-color': widget.type === 'lv_win' || !color ? 'initial' : color,
    ...(letterSpacing !== undefined && { '--letter-space': letterSpacing }),
  } as CSSProperties;
}

/** CSS has no room for undrawn borders, as LVGL 8 has, and too much for padding in a small box. */
function fittedPadding(look: WidgetLook): CSSProperties | undefined {
  const { w, h } = look.widget;
  const border = look.number('border_width');
  const side = border > 0 ? look.value('border_side') : undefined;
  const { left, right, top, bottom } = contentInsets(look);
  const fits = { across: left + right <= w, down: top + bottom <= h };
  if (fits.across && fits.down && isBorderSide(side, 'FULL')) return undefined;
  const beside = (name: string, inset: number) => inset - (isBorderSide(side, name) ? border : 0);
  return {
    paddingLeft: fits.across ? beside('LEFT', left) : 0,
    paddingRight: fits.across ? beside('RIGHT', right) : 0,
    paddingTop: fits.down ? beside('TOP', top) : 0,
    paddingBottom: fits.down ? beside('BOTTOM', bottom) : 0,
  };
}

/** LVGL has neither kerning nor ligatures nor digits of one width, and no faces that a font lacks. */
const textCss: CSSProperties = {
  pointerEvents: 'none',
  userSelect: 'none',
  fontKerning: 'none',
  fontVariantLigatures: 'none',
  fontVariantNumeric: 'normal',
  fontSynthesis: 'none',
  textRendering: 'geometricPrecision',
};

const filling: CSSProperties = { position: 'absolute', inset: 0 };
