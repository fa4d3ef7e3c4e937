import { lvgl9Capabilities } from '../lvgl/capabilities.ts';
import { type LvglProfileId, profileIdOf } from '../lvgl/versions.ts';
import { animatedImage } from './lv_animimg.ts';
import { arc } from './lv_arc.ts';
import { arcLabel } from './lv_arclabel.ts';
import { bar } from './lv_bar.ts';
import { barcode } from './lv_barcode.ts';
import { button } from './lv_btn.ts';
import { buttonMatrix } from './lv_btnmatrix.ts';
import { calendar } from './lv_calendar.ts';
import { canvas } from './lv_canvas.ts';
import { chart } from './lv_chart.ts';
import { checkbox } from './lv_checkbox.ts';
import { colorwheel } from './lv_colorwheel.ts';
import { dropdown } from './lv_dropdown.ts';
import { gif } from './lv_gif.ts';
import { image } from './lv_img.ts';
import { imageButton } from './lv_imgbtn.ts';
import { keyboard } from './lv_keyboard.ts';
import { label } from './lv_label.ts';
import { led } from './lv_led.ts';
import { line } from './lv_line.ts';
import { list } from './lv_list.ts';
import { menu } from './lv_menu.ts';
import { meter } from './lv_meter.ts';
import { messageBox } from './lv_msgbox.ts';
import { container } from './lv_obj.ts';
import { qrCode } from './lv_qrcode.ts';
import { roller } from './lv_roller.ts';
import { scale } from './lv_scale.ts';
import { slider } from './lv_slider.ts';
import { span } from './lv_span.ts';
import { spinbox } from './lv_spinbox.ts';
import { spinner } from './lv_spinner.ts';
import { switchWidget } from './lv_switch.ts';
import { table } from './lv_table.ts';
import { tabview } from './lv_tabview.ts';
import { textArea } from './lv_textarea.ts';
import { tileview } from './lv_tileview.ts';
import { windowWidget } from './lv_win.ts';
import type { WidgetDef } from './widget-def.ts';

/** The types that both LVGL versions are drawn from, in the order of the palette. */
export const baseWidgetDefs = [
  button,
  label,
  image,
  gif,
  switchWidget,
  checkbox,
  imageButton,
  buttonMatrix,
  textArea,
  span,
  dropdown,
  messageBox,
  table,
  list,
  calendar,
  tileview,
  menu,
  keyboard,
  chart,
  animatedImage,
  canvas,
  slider,
  bar,
  arc,
  line,
  colorwheel,
  windowWidget,
  roller,
  spinbox,
  meter,
  led,
  container,
  tabview,
  spinner,
  qrCode,
] as const satisfies readonly WidgetDef[];

const lvgl9WidgetDefs = [scale, arcLabel, barcode] as const satisfies readonly WidgetDef[];

/** All that some LVGL version has. */
export const widgetDefs = [...baseWidgetDefs, ...lvgl9WidgetDefs] as const;

export type CatalogueDef = (typeof widgetDefs)[number];

export type WidgetType = CatalogueDef['type'];

export function isWidgetType(type: string): type is WidgetType {
  return widgetTypes.has(type);
}

const widgetTypes: ReadonlySet<string> = new Set(widgetDefs.map(({ type }) => type));

export const typesWithValue: readonly WidgetType[] = widgetDefs
  .filter((def: WidgetDef) => def.hasValue)
  .map(({ type }) => type);

/** The types that designs for one LVGL version are made of. */
export interface WidgetRegistry {
  /** In the order of the palette. */
  getAllWidgets(): readonly WidgetDef[];
  findByType(type: string): WidgetDef | undefined;
}

/** How the types of a profile differ from the base table. */
export interface ProfileWidgetOverlay {
  readonly hiddenTypes: readonly string[];
  readonly extraWidgets: readonly WidgetDef[];
}

const lvgl9WidgetOverlay: ProfileWidgetOverlay = {
  hiddenTypes: lvgl9Capabilities.unsupportedWidgets,
  extraWidgets: lvgl9WidgetDefs,
};

const widgetOverlays: Readonly<Record<LvglProfileId, ProfileWidgetOverlay>> = {
  v8: { hiddenTypes: [], extraWidgets: [] },
  v9: lvgl9WidgetOverlay,
};

export const baseWidgetRegistry = registryOf(baseWidgetDefs);

/** The widget types of one LVGL version. The same overlay always gives the same registry. */
function applyWidgetOverlay(overlay: ProfileWidgetOverlay): WidgetRegistry {
  if (overlay.hiddenTypes.length + overlay.extraWidgets.length === 0) return baseWidgetRegistry;
  const known = overlaidRegistries.get(overlay);
  if (known) return known;
  const shown = baseWidgetDefs.filter((def) => !overlay.hiddenTypes.includes(def.type));
  const registry = registryOf([...shown, ...overlay.extraWidgets]);
  overlaidRegistries.set(overlay, registry);
  return registry;
}

const overlaidRegistries = new WeakMap<ProfileWidgetOverlay, WidgetRegistry>();

export function getWidgetRegistry(versionId: string | undefined): WidgetRegistry {
  return applyWidgetOverlay(widgetOverlays[profileIdOf(versionId)]);
}

export function findWidgetDef(type: string, versionId: string | undefined): WidgetDef | undefined {
  return getWidgetRegistry(versionId).findByType(type);
}

export function isContainerWidget(type: string): boolean {
  return baseWidgetRegistry.findByType(type)?.container === true;
}

function registryOf(defs: readonly WidgetDef[]): WidgetRegistry {
  return {
    getAllWidgets: () => defs,
    findByType: (type) => defs.find((def) => def.type === type),
  };
}
