import { afterAll, beforeAll, expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { type PreviewPictures, startPreviewPictures } from '../testing/preview-pictures.ts';
import { testWithSimulator } from '../testing/run-simulator.ts';
import { compareSettings } from '../testing/settings/compare-settings.ts';
import { isUnexplained } from '../testing/settings/known-differences.ts';
import { settingSamples } from '../testing/settings/setting-samples.ts';

// A small sample of what `npm run compare -- settings` compares.

let previews: PreviewPictures;

beforeAll(async () => {
  previews = await startPreviewPictures();
}, 60_000);
afterAll(() => previews.close());

for (const { id: versionId } of lvglVersions) {
  testWithSimulator(`settings look on the canvas as in LVGL ${versionId}`, async () => {
    const samples = [
      ...settingSamples('lv_btn', versionId).filter(({ name }) => name.startsWith('small')),
      ...settingSamples('lv_slider', versionId).filter(({ name }) => name.startsWith('value')),
      ...settingSamples('lv_checkbox', versionId).filter(({ name }) =>
        /^indicator.default image (str|cen|til)/.test(name),
      ),
    ];
    const compared = await compareSettings(samples, versionId, previews);
    const differing = compared.filter((setting) => isUnexplained(setting, versionId));
    expect(differing.map(({ sample }) => `${sample.widget.type} ${sample.name}`)).toEqual([]);
  });
}
