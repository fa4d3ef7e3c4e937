/** What a project can contain and still be generated for an LVGL major. */
export interface CapabilityFlags {
  readonly unsupportedWidgets: readonly string[];
  /** Charts draw axis ticks and can be zoomed. */
  readonly chartAxisTickAndZoom: boolean;
  /** A canvas draws polygons itself; otherwise they are built from triangles. */
  readonly canvasNativePolygon: boolean;
  /** lv_event_send raises an event on an object. In LVGL 9 it takes a list of callbacks. */
  readonly eventSendTakesObject: boolean;
  /** The Pinyin input method works with nine keys. LVGL 8.3 writes past its arrays there. */
  readonly pinyinNineKeys: boolean;
  /** A project says how many images stay unpacked. */
  readonly imageCacheSize: boolean;
  /** LVGL can be built for depths that the editor doesn't offer. */
  readonly anyColorDepth: boolean;
}

export const lvgl8Capabilities: CapabilityFlags = {
  unsupportedWidgets: ['lv_scale', 'lv_arclabel', 'lv_barcode'],
  chartAxisTickAndZoom: true,
  canvasNativePolygon: true,
  eventSendTakesObject: true,
  pinyinNineKeys: false,
  imageCacheSize: true,
  anyColorDepth: false,
};

export const lvgl9Capabilities: CapabilityFlags = {
  unsupportedWidgets: ['lv_meter', 'lv_colorwheel'],
  chartAxisTickAndZoom: false,
  canvasNativePolygon: false,
  eventSendTakesObject: false,
  pinyinNineKeys: true,
  imageCacheSize: false,
  anyColorDepth: true,
};
