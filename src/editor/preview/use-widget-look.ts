/*
 * Gathers what the drawing of one widget depends on and wraps it in a memoized `WidgetLook`. The
 * design store gives project, language, state, page and trial changes; from these come the
 * translated widget and the merged style, and from those the fonts and images. Results are kept
 * while their inputs stay the same, since one fresh object among the last inputs would build a new
 * look at each render. `OuterFont` and `ShowsTrials` come in through React context from the tree
 * above.
 */
import { createContext, use, useMemo } from 'react';
import { useShallow } from 'zustand/shallow';
import { projectDispRes } from '../../model/geometry/display-resolution.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { StyleChange, StyleValue } from '../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import { styleValue } from '../../model/styles/style-value.ts';
import { resolveWidgetTexts } from '../../model/texts/bound-texts.ts';
import type { I18nTable } from '../../model/texts/i18n-table.ts';
import { localizedImage, readI18n } from '../../model/texts/languages.ts';
import { followLists } from '../../model/widgets/list-followers.ts';
import { propsOf } from '../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import { selectOnce } from '../state/select-once.ts';
import { useDesign } from '../state/use-design.ts';
import { withoutLostFonts } from './fonts/found-fonts.ts';
import { usePartFonts } from './fonts/use-part-fonts.ts';
import { shownImages } from './images/shown-images.ts';
import { useImageSettings, usePreviewImages } from './images/use-preview-images.ts';
import { shownProject } from './shown-project.ts';
import { useSame } from './use-loaded.ts';
import { WidgetLook } from './widget-look.ts';

/** The font that LVGL hands down to what lies in a widget. */
export const OuterFont = createContext<StyleValue | undefined>(undefined);

/** Whether the selected widget is drawn in the state, and with the styles, that the user tries out. */
export const ShowsTrials = createContext(true);

/** Stays the same until something changes that this widget shows. */
export function useWidgetLook(widget: WidgetNode): WidgetLook {
  const { project, language, state, part, page, tried } = useShownDesign(widget.id);
  // The literal is new at each render, but `useSame` gives back the earlier one while all five
  // values are equal, so `view` can serve as a single memo input.
  const view = useSame({
    versionId: project?.lvglVersion,
    resolution: projectDispRes(project),
    state,
    part,
    page,
  });
  // Without a translation of its own, no edit of theirs concerns the widget.
  const hasOtherImages = widget.type === 'lv_img' && project?.settings?.useMultiLanguage;
  const isTranslated = widget.textKeys || widget.listTextKeys || hasOtherImages;
  // Without a table, `shown` is the very object passed in, whatever the language.
  const i18n = isTranslated ? project?.i18n : undefined;
  const shown = useMemo(
    () => (i18n ? translatedWidget(widget, i18n, language) : widget),
    [widget, i18n, language],
  );
  const { styleChanges = noChanges } = widget;
  // Trial changes are merged in before lost fonts are dropped, so a font that is being tried out
  // goes through the same check.
  const changes = useMemo(() => {
    const merged = mergeStyleChanges(styleChanges, tried);
    return project ? withoutLostFonts(merged, project) : merged;
  }, [styleChanges, tried, project]);
  // Only the font lookup sees the outer font. It stays out of `changes`, and so out of what the
  // look answers for `text_font`.
  const fontChanges = withOuterFont(widget, changes, use(OuterFont));
  const fonts = usePartFonts(widget, fontChanges, { project, language, state, part });
  const paths = useMemo(() => shownImages(shown, changes), [shown, changes]);
  const images = usePreviewImages(paths);
  const imageSettings = useImageSettings(paths);
  const t = useTexts();
  return useMemo(() => {
    // Put after `...view` below, this page replaces the one from the store.
    const page = followLists(widget, shown)(view.page) ?? 0;
    return new WidgetLook(shown, { ...view, page, changes, fonts, images, imageSettings, t });
  }, [widget, shown, view, changes, fonts, images, imageSettings, t]);
}

/**
 * The image is looked up by its trimmed path and replaces `src` after the texts are resolved. For
 * any other type `image` is false, which leaves `src` alone, as a missing image does.
 */
function translatedWidget(widget: WidgetNode, table: I18nTable, language: string): WidgetNode {
  const i18n = readI18n({ i18n: table });
  const { src } = propsOf(widget, 'lv_img');
  const image = widget.type === 'lv_img' && localizedImage(i18n, language, src.trim());
  const translated = resolveWidgetTexts(widget, i18n, language);
  return image
    ? { ...translated, properties: { ...translated.properties, src: image } }
    : translated;
}

/**
 * Adds the outer font as if the widget had set it for main and default. With `typo:Title` from
 * outside, a label without a font gets one more entry, while one with a `font_size` of 20 keeps
 * its list as it is.
 */
function withOuterFont(
  { properties }: WidgetNode,
  changes: readonly StyleChange[],
  outerFont: StyleValue | undefined,
): readonly StyleChange[] {
  const own = (property: string) => styleValue(changes, 'main', 'default', property);
  const hasOwn = (own('text_font') ?? own('font_size') ?? properties.font_size) !== undefined;
  return outerFont === undefined || hasOwn
    ? changes
    : [...changes, { property: 'text_font', part: 'main', state: 'default', value: outerFont }];
}

/** One subscription a widget, and mostly one answer for all: every click asks thousands of them. */
function useShownDesign(id: string): ShownDesign {
  const showsTrials = use(ShowsTrials);
  return useDesign(
    useShallow((design) => {
      const { activeSlots } = design;
      // With trials off, no widget counts as selected or tried out, but its active page still
      // does.
      const { selectedId, stylePreview } = showsTrials ? design : noTrial;
      const common = commonDesign(design);
      const isTried = stylePreview?.widgetId === id;
      // A slot of 0 is falsy and ends here too, which is right because the common answer has page
      // 0. A slot of 2 goes on and gets an answer of its own.
      if (selectedId !== id && !isTried && !activeSlots[id]) return common;
      return {
        ...common,
        ...(selectedId === id && {
          state: design.previewStyleState,
          part: design.previewStylePart,
        }),
        page: activeSlots[id] ?? 0,
        tried: isTried ? stylePreview.changes : undefined,
      };
    }),
  );
}

/**
 * Null equals no widget ID, so both comparisons in `useShownDesign` fail.
 */
const noTrial = { selectedId: null, stylePreview: null };

interface ShownDesign {
  readonly project: ProjectDocument | null;
  readonly language: string;
  /** Only a selected widget is shown in a state of the user's choice. */
  readonly state: string;
  readonly part: string;
  readonly page: number;
  /** What a style editor is trying out. */
  readonly tried?: readonly StyleChange[];
}

/**
 * The answer for a widget that is not selected, not tried out and on its first page. Others spread
 * it and override what differs.
 */
const commonDesign = selectOnce((design): ShownDesign => ({
  project: shownProject(design),
  language: design.previewLanguage,
  state: 'default',
  part: 'main',
  page: 0,
}));

/**
 * A fresh `[]` as the default would be a new memo input at each render.
 */
const noChanges: readonly never[] = [];
