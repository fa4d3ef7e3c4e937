import { expect } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { newWidget } from '../model/widgets/new-widget.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import { measureScreens, testWithEmulator } from '../testing/measure-memory.ts';
import { convertedProject, openExample } from '../testing/open-example.ts';
import { aScreen } from '../testing/records.ts';
import { resolveLvglProfile } from './profiles.ts';
import { screenBytes } from './service/advice/heap-estimate.ts';

const exampleOf = { v8: 'thermostat', v9: 'washing-machine' };

for (const { id: lvglVersion, major } of lvglVersions) {
  testWithEmulator(`LVGL ${major} takes as much memory as is foretold`, async () => {
    const { id, memory } = resolveLvglProfile(lvglVersion).profile;
    const example = openExample(exampleOf[id]);
    const { display, screens } = example.project;
    const request = { versionId: lvglVersion, x: 0, y: 0, display, documentName: '' };
    const types = getWidgetRegistry(lvglVersion).getAllWidgets();
    const screenOfType = types.map(({ type }) => {
      const widget = newWidget({ ...request, type, takenNames: new Set() });
      const widgets = widget ? [{ ...widget, id: type, varName: type }] : [];
      return aScreen({ id: type, name: `only_${type}`, widgets });
    });
    const project = { ...example.project, screens: [...screens, ...screenOfType] };
    expect(project.lvglVersion).toBe(lvglVersion);

    const { inputs } = await convertedProject(example);
    const measured = await measureScreens(project, inputs);
    const wrong = project.screens.flatMap((screen, index) => {
      const bytes = measured[index]?.screen ?? 0;
      const estimate = screenBytes(screen, memory);
      const isNear = Math.abs(estimate - bytes) <= bytes * 0.15;
      return isNear ? [] : `${screen.name}: ${estimate} foretold, ${bytes} measured`;
    });
    expect(wrong).toEqual([]);
    expect(Math.abs((measured[0]?.lvgl ?? 0) - memory.costs.lvgl)).toBeLessThan(500);
  });
}
