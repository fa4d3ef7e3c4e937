/** The pages of a menu that names none. */
export const defaultMenuItems: readonly string[] = ['menu1', 'menu2', 'menu3'];

/** The tiles of a tile view that names none. */
export const defaultTilePages: readonly string[] = ['tile_1', 'tile_2', 'tile_3'];

/** The names of the pages that are made: the default ones when none is named. */
export function pageNames(
  names: readonly string[] | undefined,
  defaultNames: readonly string[],
): readonly string[] {
  const named = (names ?? []).map((name) => name.trim()).filter((name) => name);
  return named.length > 0 ? named : defaultNames;
}
