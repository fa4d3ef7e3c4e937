/*
 * Looks up widgets in small samples of generated C code and of the user's own files, and checks
 * the places and access expressions that come back. Lines count from 1 and the expectations name
 * them, so a line added to a sample moves the numbers.
 */
import { expect, test } from 'vitest';
import { accessExpressions, locateWidgetCode } from './widget-code.ts';

const screen = `void create_main(void)
{
    scr->btn1 = lv_btn_create(scr->obj);
    lv_obj_set_pos(scr->btn1, 0, 0);
    scr->btn1_label = lv_label_create(scr->btn1);

    ui_comp_card_create(scr->obj, &scr->mine);
    lv_obj_set_pos(scr->mine.obj, 0, 0);

    scr->lbl2 = lv_label_create(scr->obj);
}
`;
const events = `static void btn1_clicked(lv_event_t *e);

static void btn1_clicked(lv_event_t *e)
{
    go();
}

static void mine_app_cb(lv_event_t *e)
{
}

void mine_accepted(lv_event_t *e)
{
}

void add_events(void)
{
    lv_obj_add_event_cb(scr->mine.ok, mine_app_cb, LV_EVENT_CLICKED, NULL);
    lv_obj_add_event_cb(scr->mine.ok, mine_accepted, LV_EVENT_CLICKED, NULL);
    lv_obj_add_event_cb(scr->btn1, btn1_clicked, LV_EVENT_CLICKED, NULL);
    lv_obj_add_event_cb(scr->btn10, btn10_clicked, LV_EVENT_CLICKED, NULL);
}
`;
const custom = 'scr -> btn1_x;\nscr->btn1;\n';

const files = [
  { relativePath: 'generated/screens/main/main.c', content: screen },
  { relativePath: 'generated/screens/main/main_event.c', content: events },
  { relativePath: 'custom/app.c', content: custom.repeat(60) },
];

test('the code of a widget reaches to the next one and has its parts in it', () => {
  const found = locateWidgetCode({ files, screenName: 'main', widget: { varName: 'btn1' } });
  expect(found.definition).toEqual({ relativePath: files[0]?.relativePath, line: 3, endLine: 5 });
  expect(found.callbacks).toEqual([
    { relativePath: files[1]?.relativePath, line: 3, endLine: 6, label: 'btn1_clicked' },
  ]);
  expect(found.references).toHaveLength(50);
  expect(found.references[1]).toEqual({ relativePath: 'custom/app.c', line: 4 });
});

test('own code names a widget by a pointer, its screen or its ID', () => {
  const content = [
    'show(ui->main.btn1);',
    'case ID_main_btn1:',
    'case ID_main_big_btn1:',
    'show(ui->other.btn1);',
    'show(btn1);',
    'show(main_get(ui)->btn1);',
  ].join('\n');
  const own = [{ relativePath: 'custom/app.c', content }];
  const found = locateWidgetCode({ files: own, screenName: 'main', widget: { varName: 'btn1' } });
  expect(found.references.map(({ line }) => line)).toEqual([1, 2, 6]);
});

test('a component instance is found as well, its actions before the event hook', () => {
  // The type matters to `accessExpressions` alone, which adds `.obj` for it; the search goes by
  // `varName`.
  const widget = { varName: 'mine', type: 'ui_component' };
  const found = locateWidgetCode({ files, screenName: 'main', widget });
  expect(found.definition).toEqual({ relativePath: files[0]?.relativePath, line: 7, endLine: 8 });
  expect(found.callbacks.map(({ label }) => label)).toEqual(['mine_accepted', 'mine_app_cb']);
  expect(accessExpressions({ screenName: 'main', widget })).toEqual({
    inScreen: 'scr->mine.obj',
    global: 'main_get(&ui_manager)->mine.obj',
  });
});

test('a widget that no code mentions is found nowhere', () => {
  const found = locateWidgetCode({ files, screenName: 'main', widget: { varName: 'gone' } });
  expect(found).toEqual({ definition: undefined, callbacks: [], references: [] });
});
