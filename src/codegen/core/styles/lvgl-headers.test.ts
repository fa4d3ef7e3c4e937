/*
 * Compares the tables of style constants and properties with the headers of real LVGL sources,
 * once for each version. The headers are read as one text and searched with regular expressions,
 * so nothing is compiled.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { stylePropRenamer } from '../../../model/lvgl/profiles.ts';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import { styleGroupTable } from '../../../model/styles/style-groups.ts';
import {
  lvgl9StyleProps,
  unofferedStyleProps,
} from '../../../model/styles/unoffered-style-props.ts';
import { createFolders } from '../../../platform/folders/folders.ts';
import { isLvglSourceTree, lvglSourceDir } from '../../../platform/folders/lvgl-folders.ts';
import { lvglConstants } from '../c/lvgl-constants.ts';

const folders = createFolders(process.env, process.cwd());

for (const { id, major, profileId } of lvglVersions) {
  const dir = lvglSourceDir(folders, id);

  // A version whose sources aren't in their folder is skipped, not failed.
  test.skipIf(!isLvglSourceTree(dir))(`files can use all styles of LVGL ${major}`, () => {
    const headers = readHeaders(dir);
    // Takes names at the start of an indented line, as in an enum, and those behind the two other
    // forms of declaration. A name may turn up several times, hence the Set below.
    const constants = [
      ...headers.matchAll(/^(?: +|LV_EXPORT_CONST_INT\(|extern uint16_t )(LV_\w+)/gm),
    ]
      .map(([, name = '']) => name)
      .filter((name) => words.test(name) && !otherWords.test(name));
    // Equal in both directions: a constant that the table lacks fails, and so does one that the
    // headers lack.
    expect([...new Set(constants)].sort()).toEqual([...lvglConstants[profileId]].sort());

    const setters = headers.matchAll(
      /void lv_obj_set_style_(\w+)\([^,]*,[^,]*, *lv_style_selector_t/g,
    );
    const rename = stylePropRenamer(id);
    const known = new Set(
      [
        ...styleGroupTable.flatMap(({ properties }) => properties),
        ...unofferedStyleProps,
        ...lvgl9StyleProps,
      ].map(({ key }) => rename(key)),
    );
    // This goes one way: a known property may be absent from these headers, but no setter may be
    // unknown.
    expect([...setters].map(([, name]) => name).filter((name) => !known.has(name))).toEqual([]);
  });
}

const words =
  /^LV_(ALIGN|BASE_DIR|BL(END_MODE|UR_QUALITY)|BORDER_SIDE|DITHER|FLEX_(ALIGN|FLOW)|GR(AD_DIR|ID_ALIGN)|LAYOUT|OBJ_FLAG|STATE|TEXT_(ALIGN|DECOR|LEADING_TRIM))_/;

/** Settings of LVGL, what only its own code uses, and gradients that need points besides. */
const otherWords = /_(LAST|ANY|H|GRADIENT|LINEAR|RADIAL|CONICAL)$|^LV_OBJ_FLAG_(LAYOUT|WIDGET)_\d$/;

/**
 * Joined by line breaks, so that "^" still matches at the start of each file.
 */
function readHeaders(dir: string): string {
  return readdirSync(dir, { recursive: true, encoding: 'utf8' })
    .filter((path) => /^(src|include)\b.*\.h$/.test(path))
    .map((path) => readFileSync(join(dir, path), 'utf8'))
    .join('\n');
}
