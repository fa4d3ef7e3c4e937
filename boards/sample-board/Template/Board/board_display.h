#ifndef BOARD_DISPLAY_H
#define BOARD_DISPLAY_H

#include <stdbool.h>

void board_display_init(void);

/* Writes what the display shows as a PPM file. False when that fails. */
bool board_display_write(const char *path);

#endif
