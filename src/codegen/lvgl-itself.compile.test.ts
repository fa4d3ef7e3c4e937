/*
 * Tries each LVGL version with a project that has no widgets of its own, in the simulator, under
 * the sanitizer and in the emulator. A failure here therefore points to LVGL or the setup rather
 * than to a widget.
 */
import { expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { measureScreens, testWithEmulator } from '../testing/measure-memory.ts';
import { aProject } from '../testing/records.ts';
import { testWithSanitizer, walkThroughScreens } from '../testing/run-sanitized.ts';
import { simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';

// These run before the others, which then find LVGL compiled.
for (const { id: lvglVersion, major } of lvglVersions) {
  const project = aProject({ lvglVersion });

  testWithSimulator(`LVGL ${major}: the simulator shows an empty screen`, async () => {
    const { pixels } = await simulatorPicture(project);
    expect(new Set(pixels).size).toBeLessThanOrEqual(3);
  });

  testWithSanitizer(`LVGL ${major}: an empty design has no memory errors`, async () => {
    // The whole output is compared, so one extra line fails too.
    expect(await walkThroughScreens(project)).toBe('done\n');
  });

  testWithEmulator(`LVGL ${major}: an empty screen takes next to nothing`, async () => {
    const [memory] = await measureScreens(project);
    // Without a measurement the value is undefined, which fails as well.
    expect(memory?.screen).toBeLessThan(1000);
  });
}
