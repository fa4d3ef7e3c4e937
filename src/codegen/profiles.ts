import {
  type LvglProfileId,
  type LvglVersionInfo,
  resolveLvglVersion,
} from '../model/lvgl/versions.ts';
import type { LvglProfile } from './core/lvgl-profile.ts';
import { lvgl8Profile } from './lvgl8/profile.ts';
import { lvgl9Profile } from './lvgl9/profile.ts';

const lvglProfiles: Readonly<Record<LvglProfileId, LvglProfile>> = {
  v8: lvgl8Profile,
  v9: lvgl9Profile,
};

/** What is particular to a version of LVGL. One that nobody knows means the recommended version. */
export function resolveLvglProfile(versionId: string | undefined): {
  readonly spec: LvglVersionInfo;
  readonly profile: LvglProfile;
} {
  const spec = resolveLvglVersion(versionId);
  return { spec, profile: lvglProfiles[spec.profileId] };
}
