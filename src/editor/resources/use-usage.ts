import { shallow } from 'zustand/shallow';
import {
  collectFontWidgetUsage,
  collectTypographyUsage,
} from '../../model/resources/font-widget-usage.ts';
import { imageUsageMap } from '../../model/resources/image-usage.ts';
import { collectImageVariantUsage } from '../../model/resources/image-variant-usage.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import type { DesignState } from '../state/design-state.ts';

// Selectors for `useDesign`: who uses what, with all that isn't saved yet.

export const imageUsage = afterUsageChanges(imageUsageMap);
export const imageVariantUsage = afterUsageChanges(collectImageVariantUsage);
export const fontUsage = afterUsageChanges(collectFontWidgetUsage);
export const typographyUsage = afterUsageChanges(collectTypographyUsage);

/** Looks again only after an edit that can matter. While a widget is dragged, none does. */
function afterUsageChanges<Usage>(
  collect: (
    project: ProjectDocument | null,
    workingWidgets: WidgetTree,
    activeScreenId: string,
  ) => Usage,
): (state: DesignState) => Usage {
  let known: { readonly occasion: readonly unknown[]; readonly usage: Usage } | undefined;
  return ({ kzProject, widgets, activeScreenId, resourceUsageVersion }) => {
    const { screens, components, typographies } = kzProject ?? {};
    // The component being edited is stored anew with every edit.
    const stored = activeScreenId.startsWith('component:') ? undefined : components;
    const occasion = [screens, stored, typographies, activeScreenId, resourceUsageVersion];
    if (!known || !shallow(known.occasion, occasion)) {
      known = { occasion, usage: collect(kzProject, widgets, activeScreenId) };
    }
    return known.usage;
  };
}
