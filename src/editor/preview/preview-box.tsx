import type { CSSProperties, ReactNode } from 'react';
import { boxCss, outsetBox } from './padded-boxes.ts';
import { opaToUnit } from './styles/css-colors.ts';
import { ownTransform } from './styles/own-transform.ts';
import { previewPalette } from './styles/preview-palette.ts';
import { stateFilterCss } from './styles/state-filters.ts';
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
  const backgroundImage = look.backgroundImageCss('main');
  const own: CSSProperties = {
    ...look.ownCss(),
    ...stateFilterCss(type, 'main', look.context.state),
  };
  for (const property of keeps) delete own[property];
  const box = outsetBox({ x, y, w, h }, look.growth());
  return (
    <div
      style={{
        ...look.themeCss(type),
        letterSpacing: 'var(--letter-space, 0)',
        ...(plainTexts.includes(type) && { color: `var(--text-color, ${previewPalette.text})` }),
        ...boxCss(box),
        ...textCss,
        ...look.fontCss(),
        ...style,
        ...own,
        ...ownTransform(own),
        ...withoutLargePadding(look),
        ...letterOpacity(look, opaToUnit(look.value('opa')) * opaToUnit(look.value('text_opa'))),
        ...(backgroundImage && { isolation: 'isolate' }),
      }}
    >
      {backgroundImage && (
        <div
          style={{
            ...backgroundImage,
            ...behindContent,
            opacity: opaToUnit(look.value('bg_img_opa')),
          }}
        />
      )}
      {children}
    </div>
  );
}

/** Their text has the colour of the widget around. */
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

/** What letters lose a second time in an LVGL that fades them twice. */
export function letterOpacity({ traits }: WidgetLook, own: number): CSSProperties | undefined {
  if (own === 1 || !traits.fadesLettersTwice) return undefined;
  return { '--letter-opacity': `calc(var(--outer-opacity, 1) * ${own})` } as CSSProperties;
}

/** In CSS, padding that has no room in a box would make it larger. */
function withoutLargePadding(look: WidgetLook): CSSProperties {
  const { w, h } = look.widget;
  const { left, right, top, bottom } = look.pads();
  const borders = 2 * look.number('border_width');
  return {
    ...(left + right + borders > w && { paddingLeft: 0, paddingRight: 0 }),
    ...(top + bottom + borders > h && { paddingTop: 0, paddingBottom: 0 }),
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

const behindContent: CSSProperties = {
  position: 'absolute',
  inset: 0,
  zIndex: -1,
  borderRadius: 'inherit',
};
