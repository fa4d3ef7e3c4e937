/*
 * Checks for each LVGL version that its templates cover the widgets of its palette, and that the C
 * they emit has no holes. The first test only asks whether a template exists. The second emits
 * widgets with sampled settings and searches the joined code for traces of a missing value.
 */
import { expect, test } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { getWidgetRegistry, widgetDefs } from '../model/widgets/widget-catalogue.ts';
import { aBuild } from '../testing/generated-code.ts';
import { aProject } from '../testing/records.ts';
import { settingSamples } from '../testing/settings/setting-samples.ts';
import { noImages } from './core/build-context.ts';
import { emitWidgetTree } from './core/widgets/emit-widget-tree.ts';
import { resolveLvglProfile } from './profiles.ts';

test.each(lvglVersions)('LVGL $id can make every widget that its palette has', ({ id }) => {
  const { templates } = resolveLvglProfile(id).profile.target;
  const types = getWidgetRegistry(id).getAllWidgets();
  // The lacking definitions are compared with an empty list, not counted, so a failure shows which
  // widgets have no template.
  const lacking = types.filter(({ type }) => !templates.hasWidgetTemplate(type));
  expect(lacking).toEqual([]);
});

test.each(lvglVersions)('no setting leaves a gap in the C of LVGL $id', ({ id: lvglVersion }) => {
  const images = {
    ...noImages,
    imageNameByPath: new Map([
      ['flag.png', 'flag'],
      ['flag.jpg', 'flag'],
    ]),
  };
  const build = aBuild(aProject({ lvglVersion }), { images });
  // The sample's own properties are spread after these, so a sample of radius keeps its value.
  const older = { bg_color: '#FF0000', radius: 4 };
  const code = widgetDefs
    .flatMap(({ type }) => settingSamples(type, lvglVersion))
    .map(({ widget }) => ({ ...widget, properties: { ...older, ...widget.properties } }))
    .flatMap((widget) => emitWidgetTree(widget, build))
    .join('\n');
  // An argument that came out empty leaves "(,", ", ," or ", )". The .* on both sides makes a
  // failure show the whole line of C.
  expect(code.match(/.*(undefined|NaN|\(,|, ,|, \)).*/g)).toBeNull();
});
