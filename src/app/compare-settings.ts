/*
 * Compares widget settings one by one between the canvas and LVGL, and fails when a difference is
 * not among the known ones. For each version, askedSamples picks the samples of a type and
 * inBatches packs types together, and each batch becomes one test. The test measures its whole
 * batch, writes a picture per type for the settings to show, and checks the count last, so that
 * the pictures exist when it fails.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { isWidgetType, widgetDefs, type WidgetType } from '../model/widgets/widget-catalogue.ts';
import { type PreviewPictures, startPreviewPictures } from '../testing/preview-pictures.ts';
import { testWithSimulator } from '../testing/run-simulator.ts';
import { compareSettings } from '../testing/settings/compare-settings.ts';
import { isUnexplained } from '../testing/settings/known-differences.ts';
import { type SettingSample, settingSamples } from '../testing/settings/setting-samples.ts';
import { writeSideBySide } from '../testing/settings/side-by-side.ts';

/** Gets a picture of each type, with the settings that the canvas shows in another way. */
const folder = 'dist/settings';

/** Types, LVGL versions, and words of settings, which are shown even where nothing differs. */
const asked = (process.env.COMPARED ?? '').split('\n').filter(Boolean);
/**
 * Each entry of COMPARED is sorted by what it matches: a widget type, a version id, or else a word
 * to look for in the names of settings.
 */
const askedTypes = asked.filter(isWidgetType);
const askedVersions = asked.filter((word) => lvglVersions.some(({ id }) => id === word));
const words = asked.filter((word) => !askedVersions.includes(word) && !isWidgetType(word));

/** Each batch costs a build of the simulator. */
const largestBatch = 400;

let previews: PreviewPictures;

beforeAll(async () => {
  mkdirSync(folder, { recursive: true });
  previews = await startPreviewPictures();
}, 60_000);
afterAll(() => previews.close());

for (const { id: versionId } of lvglVersions) {
  if (askedVersions.length > 0 && !askedVersions.includes(versionId)) continue;
  for (const samples of inBatches(widgetDefs.map(({ type }) => askedSamples(type, versionId)))) {
    const types = [...new Set(samples.map(({ widget }) => widget.type))];
    testWithSimulator(`${types.join(', ')} look the same in LVGL ${versionId}`, async () => {
      const compared = await compareSettings(samples, versionId, previews);
      const differing = compared.filter((setting) => isUnexplained(setting, versionId));
      // Words bring up settings without a difference, too; a type or version alone just narrows
      // the samples. What fails the test stays the same.
      const shown = words.length > 0 ? compared : differing;
      for (const type of types) {
        const ofType = shown.filter(({ sample }) => sample.widget.type === type);
        const path = join(folder, `${type}-${versionId}.png`);
        if (ofType.length > 0) await writeSideBySide(path, ofType);
        for (const { sample, difference } of ofType) {
          console.log(`${path}: ${sample.name} ${difference.toFixed(1)} %`);
        }
      }
      expect(differing.length, 'settings that the canvas shows in another way').toBe(0);
    });
  }
}

function askedSamples(type: WidgetType, versionId: string): readonly SettingSample[] {
  if (askedTypes.length > 0 && !askedTypes.includes(type)) return [];
  return settingSamples(type, versionId).filter(
    ({ name }) => words.length === 0 || words.some((word) => name.includes(word)),
  );
}

/**
 * Fills the last batch until the next type no longer fits: types with 300, 80 and 50 samples give
 * batches of 380 and 50. A type is never split, so one with more than 400 samples makes a larger
 * batch. Empty types start no batch, which avoids tests without samples.
 */
function inBatches(samplesByType: readonly (readonly SettingSample[])[]) {
  const batches: SettingSample[][] = [];
  for (const samples of samplesByType) {
    const last = batches.at(-1);
    // The first samples of a batch are copied below, so this push never changes a caller's list.
    if (last && last.length + samples.length <= largestBatch) last.push(...samples);
    else if (samples.length > 0) batches.push([...samples]);
  }
  return batches;
}
