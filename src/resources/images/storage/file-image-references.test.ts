/*
 * Checks the replacement on a C snippet that sets near misses beside one real reference.
 */
import { expect, test } from 'vitest';
import { replaceFileImageReferences } from './file-image-references.ts';

test('code names images by their file, and nothing else changes', () => {
  // `img_ab` only begins like `img_a`, `&&img_a` is a logical and, and the last `&img_a` stands
  // inside a string, so these stay.
  const code = `#include "lvgl.h"
LV_IMG_DECLARE(img_a);
  LV_IMAGE_DECLARE(img_ab);
void show(void) {
  lv_img_set_src(scr->logo, &img_a);
  lv_img_set_src(scr->other, &img_ab);
  if (ready &&img_a) lv_label_set_text(scr->text, "\\"&img_a");
}
`;
  const paths = new Map([['img_a', '0:/a.bin']]);
  expect(replaceFileImageReferences(code, paths, JSON.stringify)).toBe(
    code.replace('LV_IMG_DECLARE(img_a);\n', '').replace('logo, &img_a', 'logo, "0:/a.bin"'),
  );
});
