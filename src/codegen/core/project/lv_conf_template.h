/*
 * LVGL's own configuration template was not there when this file was made. What is not defined
 * here has LVGL's default.
 */

#if 0 /*Set it to "1" to enable content*/

#ifndef LV_CONF_H
#define LV_CONF_H

#include <stdint.h>

#define LV_COLOR_DEPTH 16

#endif /*LV_CONF_H*/

#endif /*End of "Content enable"*/
