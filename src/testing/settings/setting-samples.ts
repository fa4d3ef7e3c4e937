/*
 * Builds one filled widget of a type and applies each setting to that same base, so that changes
 * don't add up from sample to sample. The settings come from sizes, properties, lists, flags,
 * styles and combinations, and their order gives the samples their numbers.
 */
import { widgetFlagNames } from '../../model/events/change-props.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import { fitBarcodeGeometry } from '../../model/widgets/barcode-size.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { type WidgetSample, widgetSamples } from '../widget-samples.ts';
import { contents } from './contents.ts';
import { listSettings } from './list-settings.ts';
import { propertySettings } from './property-settings.ts';
import type { Setting } from './setting.ts';
import { settingsTogether } from './settings-together.ts';
import { styleSettings } from './style-settings.ts';

export interface SettingSample extends WidgetSample {
  readonly name: string;
}

/** A widget for each setting of the properties panel, with that one changed. */
export function settingSamples(type: WidgetType, versionId: string): readonly SettingSample[] {
  // The first sample is the one without a variant; there is none if no widget can be made of the
  // type.
  const made = widgetSamples(type, 480, versionId)[0]?.widget;
  if (!made) return [];
  // The contents go in first, because the settings below are worked out from the widget's size and
  // values.
  const widget = withChanges(made, contents[type]);
  const settings: readonly Setting[] = [
    { name: 'as it is', changes: {} },
    ...sizeSettings(widget),
    ...propertySettings(type, widget, versionId),
    ...listSettings(widget),
    ...flagSettings,
    ...styleSettings(type, versionId),
    ...(settingsTogether[type] ?? []),
  ];
  return settings.map(({ changes, view = {}, roomBelow = 0, ...setting }, index) => {
    // The index keeps names apart on a shared screen: lv_bar_0 is the bar as it is.
    const changed = named(withChanges(widget, changes), `${type}_${index}`);
    return { ...setting, widget: changed, view, roomBelow };
  });
}

function sizeSettings({ w, h }: WidgetNode): readonly Setting[] {
  return [
    { name: 'narrow', changes: { w: Math.round(w * 0.6) } },
    { name: 'wide', changes: { w: Math.round(w * 1.4) } },
    { name: 'low', changes: { h: Math.round(h * 0.6) } },
    { name: 'high', changes: { h: Math.round(h * 1.5) } },
  ];
}

const flagSettings: readonly Setting[] = [
  ...widgetFlagNames.map((flag) => ({ name: `flag ${flag}`, changes: { flags: [flag] } })),
  { name: 'hidden', changes: { hidden: true } },
];

/**
 * Properties are merged key by key, while other fields are replaced whole. The merged styles come
 * last, or the spread before them could put the bare changes in their place.
 */
function withChanges(widget: WidgetNode, changes: Partial<WidgetNode> = {}): WidgetNode {
  const properties = { ...widget.properties, ...changes.properties };
  return {
    ...widget,
    ...fitBarcodeGeometry(widget, { ...changes, properties }),
    styleChanges: mergeStyleChanges(widget.styleChanges ?? [], changes.styleChanges),
  };
}

/**
 * Children are named by their path, as in lv_tabview_3_0 for the first child of lv_tabview_3.
 */
function named(widget: WidgetNode, name: string): WidgetNode {
  const children = widget.children.map((child, index) => named(child, `${name}_${index}`));
  return { ...widget, id: name, varName: name, children };
}
