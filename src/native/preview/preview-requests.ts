/*
 * Describes the messages that go to the preview worker. One interface pairs each message name with
 * its payload, and the request type is derived from it, so a new message is added in one place.
 * Margins travel both with a load and on their own.
 */
import type { PreviewRect, PreviewStyle } from '../../bridge/preview-operations.ts';
import type { PreviewProp, PreviewWidget } from '../../codegen/core/preview/preview-ops.ts';

/** Bands around the display in which widgets that overhang it are drawn, in pixels. */
export interface PreviewMargins {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** What each request to the preview worker brings along. */
export interface PreviewPayloads {
  readonly LOAD: {
    readonly dllPath: string;
    readonly width: number;
    readonly height: number;
    readonly margin: PreviewMargins;
    /** 0xRRGGBB, of the bands. */
    readonly backdrop?: number;
  };
  readonly TICK: { readonly elapsedMs?: number };
  readonly GET_FRAME: { readonly sinceSeq?: number };
  readonly LOAD_SCREEN: { readonly screenId: string };
  readonly SET_LANGUAGE: { readonly language?: number };
  readonly SET_INPUT: { readonly enabled: boolean };
  readonly SET_MARGIN: { readonly margin: PreviewMargins };
  readonly SEND_MOUSE: { readonly x: number; readonly y: number; readonly pressed: boolean };
  readonly GET_RECTS: { readonly widgetIds?: readonly string[] };
  readonly SET_GEOMETRY: PreviewRect;
  readonly SET_STYLE: PreviewStyle;
  readonly SET_PROP: PreviewProp;
  readonly CREATE_WIDGET: PreviewWidget;
  readonly DELETE_WIDGET: { readonly widgetId: string };
  readonly HIT_TEST: { readonly x: number; readonly y: number };
  readonly DUMP_FRAME: { readonly path: string };
}

/**
 * The mapped type makes one object type for each message, and indexing it by all keys joins them
 * into a union. Checking the type field therefore narrows the payload: after 'HIT_TEST' it has x
 * and y.
 */
export type PreviewRequest = {
  [Type in keyof PreviewPayloads]: {
    readonly type: Type;
    readonly payload: PreviewPayloads[Type];
  };
}[keyof PreviewPayloads];
