import componentH from '../project/component.h.hbs?raw';
import topEventC from '../project/event.c.hbs?raw';
import topEventH from '../project/event.h.hbs?raw';
import screenH from '../project/screen.h.hbs?raw';
import uiIdsH from '../project/ui_ids.h.hbs?raw';
import uiObjectsH from '../project/ui_objects.h.hbs?raw';

/** Core templates without a word that differs between the LVGL versions. */
export const sharedTemplates = { uiObjectsH, uiIdsH, topEventH, topEventC, screenH, componentH };
