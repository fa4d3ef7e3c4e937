import type { CapabilityFlags } from '../../model/lvgl/capabilities.ts';
import { profileCapabilities } from '../../model/lvgl/profiles.ts';
import { type LvglProfileId, profileIdOf } from '../../model/lvgl/versions.ts';
import type { ProfileStyle } from '../../model/styles/style-parts.ts';
import { getWidgetRegistry, type WidgetRegistry } from '../../model/widgets/widget-catalogue.ts';
import { useDesign } from '../state/use-design.ts';

/** What the editor page does differently for one LVGL major. */
export interface EditorProfile {
  readonly id: LvglProfileId;
  /** What the version lacks of the style model; absent when it has all of it. */
  readonly style?: ProfileStyle;
}

export function editorProfileFor(versionId: string | undefined): EditorProfile {
  return editorProfiles[profileIdOf(versionId)];
}

/** The profile of the open project. */
export function useEditorProfile(): EditorProfile {
  return useDesign(({ kzProject }) => editorProfileFor(kzProject?.lvglVersion));
}

/** What LVGL can do in the open project. */
export function useProfileCapabilities(): CapabilityFlags {
  return useDesign(({ kzProject }) => profileCapabilities(kzProject?.lvglVersion));
}

/** The widget types that the open project can have. */
export function useWidgetRegistry(): WidgetRegistry {
  return useDesign(({ kzProject }) => getWidgetRegistry(kzProject?.lvglVersion));
}

const editorProfiles: Readonly<Record<LvglProfileId, EditorProfile>> = {
  v8: { id: 'v8' },
  v9: {
    id: 'v9',
    style: {
      hiddenProps: ['bg_dither_mode', 'anim_speed', 'prop_meta'],
      hiddenParts: { lv_chart: ['ticks'] },
    },
  },
};
