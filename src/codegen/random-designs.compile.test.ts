/*
 * Walks through designs made from seeds, in a sanitized build, and expects no output but the
 * closing done.
 */
import { expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { randomProject } from '../testing/random-project.ts';
import { testWithSanitizer, walkThroughScreens } from '../testing/run-sanitized.ts';

/** With DESIGNS=1-60 there are more of them. */
const [first = 1, last = 2] = (process.env.DESIGNS?.split('-') ?? []).map(Number);

for (const { id: lvglVersion, major } of lvglVersions) {
  testWithSanitizer(`LVGL ${major}: designs of any kind bear what a finger does`, async () => {
    // The last seed is included: 1-60 runs 60 designs, and 37-37 repeats one that failed.
    for (let seed = first; seed <= last; seed++) {
      const design = randomProject(seed, lvglVersion);
      const output = await walkThroughScreens(design, {}, { USE_ALL: '1' });
      expect(output, `design ${seed}`).toBe('done\n');
    }
  });
}
