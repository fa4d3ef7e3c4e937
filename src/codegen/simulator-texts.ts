import {
  excludeStorageExportFromCMake,
  hostCMakeSnippet,
} from './core/simulator/simulator-cmake.ts';
import { resolveLvglProfile } from './profiles.ts';

/** What the build of a project's simulator looks for in its files, or writes into them. */
export function simulatorTexts(lvglVersion: string | undefined) {
  const { buildSimulatorMainC, buildSimulatorCMake } = resolveLvglProfile(lvglVersion).profile;
  return {
    buildSimulatorMainC,
    buildSimulatorCMake,
    hostCMakeSnippet,
    excludeStorageExportFromCMake,
  };
}
