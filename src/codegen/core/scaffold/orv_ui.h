/* simulator/orv_ui.h - simulator platform adaptation header */
#ifndef ORV_UI_H
#define ORV_UI_H

#ifdef __cplusplus
extern "C" {
#endif

#include "lvgl.h"
#include <stdio.h>
#include <stdlib.h>

#define LV_USE_ORV_SIMULATOR 1

#ifdef __cplusplus
} /* extern "C" */
#endif

#endif /* ORV_UI_H */
