/* For sources that look for LVGL in a folder of its name, as the output of LVGL's converters does. */
#include <lvgl.h>
