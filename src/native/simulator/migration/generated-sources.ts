/*
 * Switches FreeType off in the simulator's LVGL configuration and puts the code in
 * generated/ui_util.c that calls it behind LV_USE_FREETYPE.
 */
import type { Migration } from './migration.ts';
import { rewriteText } from './rewrite-text.ts';

/** Makes older generated C files build with today's LVGL configuration, which has no FreeType. */
export async function migrateGeneratedSources(migration: Migration): Promise<void> {
  await rewriteText(migration, 'simulator/lv_conf_custom.h', (text) =>
    text.replace(/#define[ \t]+LV_USE_FREETYPE[ \t]+1\b/g, '#define LV_USE_FREETYPE 0'),
  );
  await rewriteText(migration, 'generated/ui_util.c', guardFreetype);
}

const guardFreetype = (text: string) =>
  freetypeGuards.reduce((result, [older, guarded]) => result.replace(older, guarded), text);

/**
 * Pairs of older and guarded text. \n is enough here, since rewriteText turns CRLF into LF before
 * the change. No guarded text contains its older one, so a place that is guarded stays as it is on
 * the next run.
 */
const freetypeGuards = [
  [
    '#if LVGL_VERSION_MAJOR == 8\n    static lv_ft_info_t info;',
    '#if LVGL_VERSION_MAJOR == 8 && LV_USE_FREETYPE\n    static lv_ft_info_t info;',
  ],
  [
    '#else\n    lv_font_t *font = lv_freetype_font_create(path,',
    '#elif LV_USE_FREETYPE\n    lv_font_t *font = lv_freetype_font_create(path,',
  ],
  [
    '    return font;\n#endif\n}',
    '    return font;\n#else\n    (void)path;\n    (void)size;\n    return NULL;\n#endif\n}',
  ],
] as const;
