import { useMemo } from 'react';
import { projectDispRes } from '../../model/geometry/display-resolution.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { I18nTable } from '../../model/texts/i18n-table.ts';
import { resolveWidgetTexts } from '../../model/texts/widget-texts.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { usePartFonts } from './fonts/use-part-fonts.ts';
import { shownImages } from './images/shown-images.ts';
import { useImageSettings, usePreviewImages } from './images/use-preview-images.ts';
import { useSame } from './use-loaded.ts';
import { useShownProject } from './use-shown-project.ts';
import { WidgetLook } from './widget-look.ts';

/** Stays the same until something changes that this widget shows. */
export function useWidgetLook(widget: WidgetNode): WidgetLook {
  const view = useWidgetView(widget.id);
  const texts = useBoundTexts(widget);
  const changes = useShownChanges(widget);
  const fonts = usePartFonts(widget, changes, view.state);
  const paths = useMemo(() => shownImages(widget, changes), [widget, changes]);
  const images = usePreviewImages(paths);
  const imageSettings = useImageSettings(paths);
  const t = useTexts();
  return useMemo(() => {
    const properties = resolveWidgetTexts(widget, texts.i18n, texts.language);
    const translated = properties === widget.properties ? widget : { ...widget, properties };
    const drawnWith = { ...view, ...texts, changes, fonts, images, imageSettings, t };
    return new WidgetLook(translated, drawnWith);
  }, [widget, view, texts, changes, fonts, images, imageSettings, t]);
}

/** How the canvas shows the widget. Only a selected one is shown in a state of the user's choice. */
function useWidgetView(id: string) {
  const project = useShownProject();
  return useSame({
    versionId: project?.lvglVersion,
    resolution: projectDispRes(project),
    state: useDesign((state) => (state.selectedId === id ? state.previewStyleState : 'default')),
    part: useDesign((state) => (state.selectedId === id ? state.previewStylePart : 'main')),
    page: useDesign((state) => state.activeSlots[id] ?? 0),
  });
}

/** The translations, unless the widget has none: then no edit of theirs concerns it. */
function useBoundTexts({ textKeys, listTextKeys }: WidgetNode) {
  const i18n = useShownProject()?.i18n;
  const language = useDesign((state) => state.previewLanguage);
  return useSame(i18n && (textKeys || listTextKeys) ? { i18n, language } : untranslated);
}

const untranslated: { i18n: I18nTable; language: string } = {
  i18n: { languages: [], entries: [] },
  language: '',
};

/** The widget's own style, with what a style editor is trying out. */
function useShownChanges({ id, styleChanges = noChanges }: WidgetNode) {
  const tried = useDesign(({ stylePreview }) =>
    stylePreview?.widgetId === id ? stylePreview.changes : undefined,
  );
  return useMemo(() => mergeStyleChanges(styleChanges, tried), [styleChanges, tried]);
}

const noChanges: readonly never[] = [];
