/*
 * Turns a widget's styles into the fonts its parts are drawn with. The metrics keys come first;
 * font faces and line measures are then looked up by them and joined into one record by part.
 */
import { useMemo } from 'react';
import { scaleFontMetrics } from '../../../model/lvgl/theme-styles.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { defaultFontMetrics } from '../../../model/typographies/default-font-metrics.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { ShownState } from '../styles/part-states.ts';
import { useSame } from '../use-loaded.ts';
import { useCanvasFonts } from './canvas-fonts.ts';
import { parseFontMetricsKey } from './line-metrics.ts';
import { partFontKeys, type PartFonts } from './part-fonts.ts';
import { useFontMetricsList } from './use-font-metrics.ts';

interface ShownWith extends ShownState {
  readonly project: ProjectDocument | null;
  readonly language: string;
}

export function usePartFonts(
  widget: WidgetNode,
  changes: readonly StyleChange[],
  { project, language, state, part }: ShownWith,
): PartFonts {
  // Each call of partFontKeys builds a new object, which would make the memo below run on every
  // render.
  const keys = useSame(
    project ? partFontKeys(widget, changes, { state, part }, project, language) : noFonts,
  );
  // A face serves all sizes, so title.ttf::30 asks for title.ttf alone, while the measures need
  // the whole key.
  const faces = useCanvasFonts(
    Object.values(keys).map((key) => parseFontMetricsKey(key).fontValue),
  );
  const metrics = useFontMetricsList(Object.values(keys));
  return useMemo(() => {
    const fonts = Object.entries(keys).map(([part, key]) => {
      const { fontValue, size, isVector } = parseFontMetricsKey(key);
      return [
        part,
        {
          size,
          isVector,
          ...(metrics.get(key) ??
            defaultFontMetrics(fontValue, size) ??
            scaleFontMetrics(size, project?.lvglVersion)),
          face: faces.get(fontValue),
        },
      ];
    });
    return Object.fromEntries(fonts);
  }, [keys, faces, metrics, project?.lvglVersion]);
}

const noFonts: Readonly<Record<string, string>> = {};
