/*
 * Builds the single line that opens a run in the log, joining version, components, platform, data
 * folder and the fate of the previous run with " | ".
 */
import { arch, platform, version as systemVersion } from 'node:os';
import type { AboutInfo } from '../../bridge/help-operations.ts';

/** The first line of a run: what a reader of the log asks first. */
export function startupBanner(about: AboutInfo, userData: string, hadCrash: boolean): string {
  return [
    `Tarnwick ${about.version} startup`,
    componentVersions(about),
    `Platform ${platform()} ${arch()} (${systemVersion()})`,
    `userData: ${userData}`,
    hadCrash
      ? 'Previous run did not clear crash-marker (possible abnormal exit)'
      : 'Previous run exited normally',
  ].join(' | ');
}

function componentVersions({ shellVersion, browserVersion, runtimeVersion }: AboutInfo): string {
  // The order of the keys is the order in the text. A version that is not known yet stays visible,
  // as in "Shell chromium / Browser unknown / Node 20.0.0".
  const components = { Shell: shellVersion, Browser: browserVersion, Node: runtimeVersion };
  return Object.entries(components)
    .map(([name, version]) => `${name} ${version ?? 'unknown'}`)
    .join(' / ');
}
