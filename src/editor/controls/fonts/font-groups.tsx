/*
 * Gathers the fonts of the tool, of the system and of the open project into three groups, each
 * filtered by the search text. The groups are worked out anew in each render from what the hooks
 * deliver, so a group fills up once its source has loaded. An option's value means something
 * different in each group: for a system font it is the path of a file outside the project's list,
 * so callers need the group's key to know how to treat it.
 */
import { isFound } from '../../../base/search.ts';
import type { SystemFontInfo } from '../../../bridge/font-operations.ts';
import type { FontMetaMap } from '../../../model/resources/font-meta.ts';
import { isPresetFont, presetFonts } from '../../../model/typographies/preset-fonts.ts';
import { isTypographyRef } from '../../../model/typographies/typography-ref.ts';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { FontOption } from './font-list.tsx';
import { fontName, useFontMeta, useSystemFonts } from './project-fonts.ts';

export interface FontGroup {
  readonly key: 'preset' | 'system' | 'user';
  readonly caption: string;
  /** None before they are known. */
  readonly options?: readonly FontOption[];
  readonly emptyText: string;
}

/** Where a font can come from, with the fonts that match the search. */
export function useFontGroups(chosen: string, search: string): readonly FontGroup[] {
  const t = useTexts();
  // Translated before filtering, because the search compares with the label that the user reads.
  const presets = presetFonts.map(({ value, labelKey }) => ({
    value,
    label: t(`properties.presetFonts.${labelKey}` as TextKey),
  }));
  // Undefined while loading, which `?.` below passes on as missing options. An empty array instead
  // means that nothing matches.
  const systemFonts = useSystemFonts();
  const meta = useFontMeta();
  const listed = useDesign((state) => state.kzProject?.assets.fonts) ?? [];
  const userFonts = isUnlisted(chosen, listed) ? [chosen, ...listed] : listed;
  return [
    {
      key: 'preset',
      caption: t('properties.presetFonts.groupLabel'),
      options: presets.filter(({ label }) => isFound(search, [label])),
      emptyText: '',
    },
    {
      key: 'system',
      caption: t('properties.systemFonts.groupLabel'),
      options: systemFonts
        ?.filter(({ familyName, fileName }) => isFound(search, [familyName, fileName]))
        .map((font) => systemFontOption(font, t('properties.systemFonts.unsupported'))),
      emptyText: systemFonts ? '' : t('properties.systemFonts.loading'),
    },
    {
      key: 'user',
      caption: t('properties.presetFonts.userGroupLabel'),
      options: userFonts
        .filter((path) => isFound(search, [path, fontName(path, meta)]))
        .map((path) => userFontOption(path, meta, t('resource.font.originSystem'))),
      emptyText: t('properties.presetFonts.noUserFont'),
    },
  ];
}

/** A file that has left the project's list is still the one that is chosen. */
function isUnlisted(font: string, listed: readonly string[]): boolean {
  // With `b.ttf` listed and `a.ttf` chosen, the user group gets `a.ttf`, then `b.ttf`. Presets,
  // typography references and the empty value name no project file and must not show up there.
  return font !== '' && !isPresetFont(font) && !isTypographyRef(font) && !listed.includes(font);
}

/**
 * A family "Noto Sans" with style "Bold" and `hasCjk` reads "Noto Sans Bold · CJK". An unsupported
 * font stays visible but disabled, and its tooltip gives the reason in place of the path.
 */
function systemFontOption(font: SystemFontInfo, unsupportedHint: string): FontOption {
  const { familyName, styleName, filePath, hasCjk, unsupported } = font;
  return {
    value: filePath,
    label: `${familyName} ${styleName}${hasCjk ? ' · CJK' : ''}`,
    title: unsupported ? unsupportedHint : filePath,
    disabled: unsupported,
  };
}

function userFontOption(path: string, meta: FontMetaMap, systemMark: string): FontOption {
  return {
    value: path,
    label: (
      <>
        {fontName(path, meta)}{' '}
        {meta[path]?.origin === 'system' && <small className="muted">{systemMark}</small>}
      </>
    ),
    title: path,
  };
}
