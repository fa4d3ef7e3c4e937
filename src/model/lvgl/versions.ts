export type LvglProfileId = 'v8' | 'v9';

/** One LVGL release that projects can be made for. */
export interface LvglVersionInfo {
  readonly id: string;
  readonly major: 8 | 9;
  /** Selects every table and rule that differs between the majors. */
  readonly profileId: LvglProfileId;
  /** The native canvas library, below the `external` folder. */
  readonly versionDirSegments: readonly string[];
  /** LVGL's sources, below the same folder. */
  readonly sourceDirSegments: readonly string[];
  readonly colorDepths: readonly number[];
  readonly recommended?: boolean;
  readonly devOnly?: boolean;
}

export const lvglVersions: readonly [LvglVersionInfo, ...LvglVersionInfo[]] = [
  {
    id: 'v8.3.11',
    major: 8,
    profileId: 'v8',
    versionDirSegments: ['lvgl', '8.3.11'],
    sourceDirSegments: ['lvgl', '8.3.11', 'lvgl-8.3.11'],
    colorDepths: [1, 8, 16, 32],
    recommended: true,
  },
  {
    id: 'v9.6.0',
    major: 9,
    profileId: 'v9',
    versionDirSegments: ['lvgl', '9.6.0'],
    sourceDirSegments: ['lvgl', '9.6.0', 'lvgl-9.6.0'],
    colorDepths: [16, 24, 32],
  },
];

export const defaultLvglVersion = lvglVersions.find((row) => row.recommended) ?? lvglVersions[0];

export const visibleLvglVersions = lvglVersions.filter((row) => !row.devOnly);

export function listLvglVersions(includeDevOnly: boolean): readonly LvglVersionInfo[] {
  return includeDevOnly ? lvglVersions : visibleLvglVersions;
}

/** Always answers: an absent or unknown id means the recommended version. */
export function resolveLvglVersion(versionId: string | undefined): LvglVersionInfo {
  return lvglVersions.find((row) => row.id === versionId) ?? defaultLvglVersion;
}

/** The id that a version written in another way stands for, such as 9.6.0. */
export function findVersionId(written: string): string | undefined {
  const number = written.trim().replace(/^v/i, '');
  return lvglVersions.find(({ id }) => id === `v${number}`)?.id;
}

export function profileIdOf(versionId: string | undefined): LvglProfileId {
  return resolveLvglVersion(versionId).profileId;
}

export function isSameLvglProfile(
  versionA: string | undefined,
  versionB: string | undefined,
): boolean {
  return profileIdOf(versionA) === profileIdOf(versionB);
}

export function fitColorDepth(depth: number, versionId: string | undefined): number {
  const { colorDepths } = resolveLvglVersion(versionId);
  if (colorDepths.includes(depth)) return depth;
  return colorDepths.includes(16) ? 16 : (colorDepths[0] ?? depth);
}
