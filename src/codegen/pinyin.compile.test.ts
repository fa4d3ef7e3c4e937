/*
 * Runs generated code in which a click on a button works the on-screen keyboard from C, once with
 * a text area as the keyboard's target and once with none. The C source in typing joins the
 * project as a custom file and prints what the text area holds afterwards. For each LVGL version
 * and target the test builds a one-screen project, walks through it and compares the whole output.
 */
import { expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { testWithSanitizer, walkThroughScreens } from '../testing/run-sanitized.ts';

/** A click types a word and chooses the first character that is offered for it. */
const typing = `#include "../generated/ui_init.h"
#include <stdio.h>
#include <string.h>

#if LVGL_VERSION_MAJOR >= 9
#define lv_event_send lv_obj_send_event
#define lv_btnmatrix_class lv_buttonmatrix_class
#endif

static void press(lv_obj_t *keys, const char *text)
{
    uint16_t key = 0;
    while (strcmp(lv_btnmatrix_get_btn_text(keys, key), text) != 0) key++;
    lv_btnmatrix_set_selected_btn(keys, key);
    lv_event_send(keys, LV_EVENT_VALUE_CHANGED, NULL);
}

void type_pinyin(lv_event_t *e)
{
    (void)e;
    screen_t *ui = screen_get(&ui_manager);
    lv_textarea_set_text(ui->name, "");
    lv_obj_t *candidates = lv_obj_get_child(ui->obj, 0);
    for (int32_t i = 1; !lv_obj_check_type(candidates, &lv_btnmatrix_class); i++) {
        candidates = lv_obj_get_child(ui->obj, i);
    }
    press(ui->keys, "ABC");
    for (int i = 0; i < 20; i++) press(ui->keys, "N");
    press(ui->keys, "abc");
    for (int i = 0; i < 20; i++) press(ui->keys, "n");
    press(ui->keys, "ABC");
    press(ui->keys, "abc");
    press(ui->keys, "n");
    press(ui->keys, "i");
    press(candidates, lv_btnmatrix_get_btn_text(candidates, 1));
    puts(lv_textarea_get_text(ui->name));
}
`;

for (const { id: lvglVersion, major } of lvglVersions) {
  for (const target_textarea of ['name', '']) {
    const place = target_textarea ? 'a text area' : 'no text area';
    testWithSanitizer(`LVGL ${major}: Pinyin may be typed into ${place}`, async () => {
      // The function name must match the one that typing defines.
      const call = { id: 'a', type: 'call-function', functionName: 'type_pinyin' } as const;
      const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [call] }];
      const properties = { target_textarea, ime_pinyin: true };
      // The C code reaches the text area and the keyboard as ui->name and ui->keys, so these ids
      // have to change together with it.
      const widgets = [
        aWidget('lv_textarea', { id: 'name' }),
        aWidget('lv_btn', { id: 'type', x: 200, events }),
        aWidget('lv_keyboard', { id: 'keys', y: 120, w: 480, h: 200, properties }),
      ];
      const project = aProject({ lvglVersion, screens: [aScreen({ widgets })] });
      const customFiles = [{ relativePath: 'custom/typing.c', content: typing }];
      const output = await walkThroughScreens(project, { customFiles });
      // Without a target the keys reach no text area, so each click prints an empty line.
      const text = target_textarea ? `${'N'.repeat(20)}${'n'.repeat(20)}你` : '';
      // It is clicked at least once on each of two visits, and types the same each time.
      const typed = output.split('\n').slice(0, -2);
      // Two clicks print X, X and done, which split into four parts with the empty one at the end;
      // without the last two, 2 remain. With no click at all the next comparison would still hold,
      // so this minimum is needed.
      expect(typed.length).toBeGreaterThanOrEqual(2);
      expect(output).toBe(`${`${text}\n`.repeat(typed.length)}done\n`);
    });
  }
}
