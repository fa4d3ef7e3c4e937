/** The pages of a menu that names none. */
export const defaultMenuItems: readonly string[] = ['menu1', 'menu2', 'menu3'];

/** The tiles of a tile view that names none. */
export const defaultTilePages: readonly string[] = ['tile_1', 'tile_2', 'tile_3'];
